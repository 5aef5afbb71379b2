namespace Bravura.Game;

/// <summary>The battlefield behind the menus.</summary>
public class MainMenuTanksController : Component
{
    public EffectsSpawner? effectsSpawner;
}
