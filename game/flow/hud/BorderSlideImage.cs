namespace Bravura.Game;

/// <summary>A spark with a tail that runs around the edge of its panel.</summary>
public class BorderSlideImage(BorderSlideImage.SlidePosition currentPosition) : Component
{
    /// <summary>The edge it runs along, clockwise.</summary>
    public enum SlidePosition { Up, Right, Down, Left }

    const int TailLength = 10;
    const float HeadAlpha = 0.66f;
    const float Step = 10; // canvas units a frame

    static readonly Vector2[] ways = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];

    Picture image = null!;
    Vector2 corner; // the upper right one of its way
    bool spawnChildren = true;

    protected override void Started()
    {
        image = Owner.Need<Picture>();
        image.Enabled = false;
        corner = (Owner.Parent!.Need<Rect>().Size - image.Rect.Size) / 2;
        if (!spawnChildren) return;

        image.Alpha = HeadAlpha;
        for (int i = 1; i <= TailLength; i++)
        {
            var tail = Owner.Copy();
            tail.Need<Picture>().Alpha = HeadAlpha * i / TailLength;
            tail.Need<BorderSlideImage>().spawnChildren = false;
            Owner.Parent!.Add(tail);
            DoCoordsStep();
            if (i < TailLength) DoCoordsStep(); // one step less next to the head: the tail starts to move a frame after it
        }
    }

    public void Activate()
    {
        float alpha = image.Alpha;
        image.Enabled = true;
        image.Alpha = 0;
        image.FadeTo(alpha, 0.5f);
    }

    protected override void Update() => DoCoordsStep();

    void DoCoordsStep()
    {
        var way = ways[(int)currentPosition];
        var place = image.Rect.Position + way * Step;
        float beyond = Vector2.Dot(place, way) - Vector2.Dot(corner, Vector2.Abs(way));
        if (beyond >= 0)
        {
            currentPosition = (SlidePosition)(((int)currentPosition + 1) % ways.Length);
            place += (ways[(int)currentPosition] - way) * beyond;
        }
        image.Rect.Position = place;
    }
}
