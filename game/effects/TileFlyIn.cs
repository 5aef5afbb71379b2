namespace Bravura.Game;

/// <summary>Lets a piece of the level fly to its place.</summary>
public class TileFlyIn : Component
{
    public static int destroyDelayFrameOffset = 1;
    public static float AllTilesSetTime => 0;
    public void SetScaleMod(float factor) { }
    public void FinalizeTileState() { }
}
