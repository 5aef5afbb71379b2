namespace Bravura.Game;

public class PauseMenuController : Component
{
    public void SetState(bool paused) { }
}
