namespace Bravura.Game;

/// <summary>Something that flashes white when hit.</summary>
public interface FlashableItem
{
    void FlashItem();
    void UnflashItem();
}
