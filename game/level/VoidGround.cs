namespace Bravura.Game;

/// <summary>What lies around a level, as far as the camera sees.</summary>
public class VoidGround : Component
{
    readonly SpriteRenderer stripes = new("floor-void") { Layer = SortingLayers.Floor, Order = -1, Fit = SpriteFit.Tiled };

    protected override void Created() => Owner.Add(stripes);

    protected override void LateUpdate()
    {
        const float side = GlobalCommons.GRID_SIZE;
        var camera = Camera.Main!;
        Vector2 Whole(Vector2 cells) => new(MathF.Ceiling(cells.X), MathF.Ceiling(cells.Y));
        var (from, to) = camera.Reach;
        var size = Whole((to - from) / side / 2 + Vector2.One) * 2 * side;
        if (stripes.Size != size) stripes.Size = size;
        // It seems to stand still, cell by cell like the fog over secret rooms
        Owner.Position2D = (Whole((from + to) / 2 / side) - new Vector2(0.5f)) * side;
    }
}
