namespace Bravura.Game;

/// <summary>The level's stores of bullets, flames, coins and lights, used again and again.</summary>
public partial class ObjectPools
{
    public static bool USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER, USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY;

    public void InitializeCoin(Vector3 position, BonusController.BonusType coinType) { }
    public void ReturnCoinBonus(BonusController coin) { }
    public void InitializeLight(Vector3 position, Color? color, float initialIntensity, float range, float fadeOutDuration) { }
}
