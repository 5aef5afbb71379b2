namespace Bravura.Game;

/// <summary>The hub of the level that is being played: what belongs to it is reached through it.</summary>
public class GameplayCommons : Component
{
    public static GameplayCommons? instance;

    public LevelStateController? levelStateController;
    public WeaponSwitchController? weaponSwitchController;
    public bool isRaining, gamePaused;
    public bool BulletTimeActive => false;
}
