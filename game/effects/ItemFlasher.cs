namespace Bravura.Game;

/// <summary>Times the flashes of one thing.</summary>
public class ItemFlasher(FlashableItem item)
{
    protected readonly FlashableItem item = item;
    public bool ItemFlashed => false;
    public void Flash(bool fromSelection) { }
    public void SelectionFlash() { }
    public void Update() { }
}
