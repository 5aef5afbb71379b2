namespace Bravura.Game;

// TODO: crumbling, pulling and swallowing
/// <summary>A tile that falls after somebody has driven over it.</summary>
public class PitfallTileController : Component
{
    public static List<PitfallTileController> allPitfallTiles = [];

    protected override void Started() => allPitfallTiles.Add(this);

    public static void ResetAllPitfallTiles() => allPitfallTiles = [];

    /// <summary>Is there a pit within that distance, on both axes?</summary>
    public static bool CheckPitfallsNear(Vector3 position, float distance)
    {
        foreach (var pit in allPitfallTiles)
        {
            if (!pit.IsAlive()) continue;
            var way = Vector2.Abs(pit.Owner.Position2D - position.XY());
            if (way.X <= distance && way.Y <= distance) return true;
        }
        return false;
    }

    /// <summary>A blast makes the tiles in its reach fall.</summary>
    public static void ProcessExplosion(Vector3 center, float radius) { }
}
