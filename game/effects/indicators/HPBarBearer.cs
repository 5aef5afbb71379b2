namespace Bravura.Game;

public interface HPBarBearer
{
    void ShowHPBar();
}
