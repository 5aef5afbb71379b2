namespace Bravura.Game;

/// <summary>Leads a new player through the first level.</summary>
public partial class TutorialController
{
    public bool ShootingEnabled = true;
    public void Update() { }
    public bool CheckDamageAllowed(DestructableObstacleTypes obstacleType) => true;
    public void HideBarrelTutorialMessage() { }
    public void HideCrateTutorialMessages() { }
    public void IncreaseSpawnersCrushed() { }
    public void HideDestoySpawnerTutorial() { }
    public void IncreaseSpecialGatesCrashed() { }
}
