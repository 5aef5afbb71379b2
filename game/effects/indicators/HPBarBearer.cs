namespace Bravura.Game;

/// <summary>Something that can show a bar of its hit points.</summary>
public interface HPBarBearer
{
    void ShowHPBar();
}
