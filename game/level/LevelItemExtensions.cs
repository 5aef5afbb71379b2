using static Bravura.Game.EditorItemMetadata;

namespace Bravura.Game;

/// <summary>Puts the settings of a level's thing into effect.</summary>
public static class LevelItemExtensions
{
    /// <summary>All three below, in the order that they need.</summary>
    public static void SetupMovableLevelItem(this SceneObject item, EditorItemMetadata metadata)
    {
        item.SetupLevelItemRigidBodyFromMetadata(metadata);
        item.SetupLevelItemRotationFromMetadata(metadata);
        item.SetMovableRBParameters();
    }

    public static void SetupLevelItemRigidBodyFromMetadata(this SceneObject item, EditorItemMetadata metadata)
    {
        var settings = metadata.movableRotatable ?? new();
        item.Need<Body>().Freeze = (settings.movable ? Freeze.None : Freeze.Position) | (settings.rotatable ? Freeze.None : Freeze.Rotation);
    }

    public static void SetupLevelItemRotationFromMetadata(this SceneObject item, EditorItemMetadata metadata) =>
        item.Rotation = metadata.editorItemDirection switch
        {
            EditorItemDirection.Up => 0,
            EditorItemDirection.Left => 90,
            EditorItemDirection.Right => -90,
            EditorItemDirection.Down => 180,
            _ => item.Rotation,
        };

    /// <summary>A thing that can neither be pushed nor turned stands fixed, without a body.</summary>
    public static void SetMovableRBParameters(this SceneObject item)
    {
        if (item.Get<Body>() is not { } body) return;
        if (body.Freeze == Freeze.All)
        {
            body.Remove();
            return;
        }
        body.Drag = 5;
        // A tap drives the tank less precisely than a stick: things then give way more easily.
        (body.Mass, body.AngularDrag) = Profile.UseSimpleControls ? (1, 5) : (5, 50);
    }
}
