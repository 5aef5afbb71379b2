namespace Bravura.Game;

// TODO: being pressed
/// <summary>A button in the floor.</summary>
public class GameplayButtonController : ComponentWithMetadata
{
    public enum ButtonType { SimpleToggle, StaysPressed, Hold }
}
