namespace Bravura.Game;

/// <summary>The signs at the start of a level.</summary>
static class SignTemplates
{
    [Template("Templates/UI/Ingame/FightSign")]
    static SceneObject FightSign() => new("FightSign") { new Rect() };

    [Template("Templates/UI/Ingame/CurrentTargetController")]
    static SceneObject CurrentTarget() => new("CurrentTargetController") { new Rect() };
}
