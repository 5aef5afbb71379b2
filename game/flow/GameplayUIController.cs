namespace Bravura.Game;

/// <summary>The display over a level.</summary>
public partial class GameplayUIController : Component
{
    public bool ItemsOutBlocked, binocularsButtonOutComplete;
    public float UpperButtonsScale = 1;
    public Picture? WeaponSelectButton, BinocularsButton;
    public Vector2 weapponsButtonScreenPosition, binocularsButtonScreenPosition;

    public bool CheckUIButtonsHit(float screenX, float screenY) => false;
    public void FlashScreen(bool force) { }
    public void ShowProfitText(int value) { }
    public void UpdatePlayerAmmo(float fraction) { }
    public void UpdatePlayerHP(float fraction) { }
    public void UpdateWeaponSelectButtonFrame(WeaponTypes weapon) { }
}
