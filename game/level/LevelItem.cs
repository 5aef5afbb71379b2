namespace Bravura.Game;

/// <summary>What a character of a level's rows stands for, and what is built for it. <see cref="LevelItems"/> lists them all.</summary>
/// <param name="Tilted">Its twin in the tilted look; none if one template serves both looks.</param>
public sealed record LevelItem(LevelItem.Kinds Kind, TemplateInfo Flat, ITemplateSource? Tilted = null)
{
    public enum Kinds
    {
        // These stand from the beginning
        Wall, Steel, Fixture,
        // These appear after the flash, the nearest to the player first
        Thing, Tank, Turret, Boss, Spawner, Portal, Switchable,
    }

    /// <summary>Of an enemy.</summary>
    public WeaponTypes Weapon { get; init; }
    /// <summary>Tells a new one what its template does not: a crate's content, a spawner's kind.</summary>
    public Action<SceneObject>? SetUp { get; init; }

    public bool AppearsAfterFlash => Kind >= Kinds.Thing;

    /// <summary>Path of the template that the master of a match makes for all players; none if each game makes its own.</summary>
    public string? SharedTemplate => SetUp == null && Tilted?.RandomTemplate.TemplatePath is { } path && SharedTemplates.Contains(path) ? path : null;

    public SceneObject Spawn(Vector3 position)
    {
        var made = (TiltedLook && Tilted != null ? Tilted.RandomTemplate : Flat).Spawn(position);
        SetUp?.Invoke(made);
        return made;
    }
}
