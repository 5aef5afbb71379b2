namespace Bravura.Game;

/// <summary>Lets the tracks of a hull run: two pictures by turns.</summary>
public class TracksAnimation(SpriteRenderer hull, Sprite?[] pictures, ThreeDimensionalAvatarController? avatar = null)
{
    const float PictureTime = 0.05f; // seconds

    float time;
    int shown;

    /// <summary>Once in each frame in which the tank drives.</summary>
    public void Update()
    {
        time += Clock.Delta;
        if (time <= PictureTime) return;
        time %= PictureTime;
        shown = 1 - shown;
        hull.Sprite = pictures[shown];
        avatar?.FlipTracksMaterial();
    }
}
