namespace Bravura.Engine;

/// <summary>Something that records itself into the picture of each frame, as long as it is registered with <see cref="Drawing"/>.</summary>
public interface IDrawn
{
    void Record(Pass pass);
}

/// <summary>Makes the picture of a frame: asks every registered thing to record itself as the main camera sees it.</summary>
public static class Drawing
{
    static readonly List<(long Age, IDrawn It)> drawn = [];
    static readonly Pass pass = new();
    static long births;
    static bool newScene; // a scene has begun, and no frame of it has been drawn yet

    /// <summary>A number for <see cref="Add"/>: of two things with equal layer, order and depth, the one with the higher number covers the other.</summary>
    public static long NextAge() => ++births;

    public static void Add(IDrawn it, long age)
    {
        int at = drawn.Count;
        while (at > 0 && drawn[at - 1].Age > age) at--;
        drawn.Insert(at, (age, it));
    }

    public static void Remove(IDrawn it, long age)
    {
        int low = 0, high = drawn.Count - 1;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (drawn[middle].Age < age) low = middle + 1;
            else high = middle;
        }
        if (low < drawn.Count && drawn[low].It == it) drawn.RemoveAt(low);
    }

    /// <summary>The picture of this moment, in a pass that is used again. The last one of a scene stays until the next scene has run a frame.</summary>
    public static Pass Record()
    {
        if (Stage.IsFresh) return pass;
        Atlas.Tidy(newScene);
        LetterPages.Tidy(newScene);
        newScene = false;
        do
        {
            pass.Clear();
            Camera.Main?.See(pass);
            Lights.Choose(pass);
            for (int i = 0; i < drawn.Count; i++)
            {
                try
                {
                    drawn[i].It.Record(pass);
                }
                catch (Exception e)
                {
                    Log.Error($"Drawing {(drawn[i].It as Component)?.Owner.Path}", e);
                    drawn.RemoveAt(i--); // it would only fail again
                    pass.LeaveClips();
                }
            }
            if (pass.Tilted) pass.Solids.Build(pass);
        } while (PictureImage.PaintMissing()); // some pictures were seen for the first time: now they are painted, so record all again
        return pass;
    }

    internal static void SceneBegins() => newScene = true;

    internal static void Reset()
    {
        drawn.Clear();
        Screen.Reset();
        ScreenWave.Reset();
    }
}
