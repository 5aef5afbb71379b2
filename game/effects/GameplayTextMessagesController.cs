namespace Bravura.Game;

/// <summary>Short lines of text about what was gained.</summary>
public class GameplayTextMessagesController
{
    public enum GameplayTextIconType
    {
        machinegun, shotgun, minigun, cannon, homingRocket, mines, guidedRocket, laser, railgun, suicide, gold, random, ricochet, triple, shocker, armor = 50, speed = 51,
    }

    public GameplayTextMessagesController(SceneObject holder) { }
    public void ShowMessage(string messageText, string? secondMessageText = null, GameplayTextIconType? iconType = null) { }
    public static GameplayTextIconType WeaponTypeToGameplayTextIconType(WeaponTypes weaponType) => (GameplayTextIconType)weaponType;
    public void Update() { }
}
