namespace Bravura.Game;

/// <summary>Tells the player of an achievement.</summary>
public class NewAchievementPlate : Component
{
    [Template("Templates/UI/Ingame/NewAchievementPlate")]
    static SceneObject Plate() => new("NewAchievementPlate") { new Rect(), new NewAchievementPlate() };

    public void InitializePlate(AchievementsTracker.Achievement achievement) => Owner.Destroy(after: 3);
}
