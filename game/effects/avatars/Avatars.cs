namespace Bravura.Game;

/// <summary>
/// How a thing gets its twin in the tilted look: a child that shows a model in place of the thing's picture. The picture stays, unseen;
/// switching it off or fading it does the same to the model. In the flat look the child removes itself.
/// </summary>
public static class Avatars
{
    public const string Usual = "3DAvatar", OfBoss = "3DAvatarBoss";

    /// <summary>For templates: the thing, with that model as a child.</summary>
    public static SceneObject Wearing(this SceneObject thing, string model, string? paint = null, string child = Usual)
    {
        thing.Add(New(Model.Need(model), child, paint));
        return thing;
    }

    /// <summary>For templates: the thing, with its model so high above the floor.</summary>
    public static SceneObject Lifted(this SceneObject thing, float height)
    {
        thing.Need(Usual).LocalPosition = new(0, 0, -height / thing.LocalScale.Z);
        return thing;
    }

    /// <summary>For templates: the thing's avatar of that name takes its colour from this picture, which shows it in the flat look.</summary>
    public static SceneObject DyedLike(this SceneObject thing, SpriteRenderer picture, string child = Usual)
    {
        thing.Need<ThreeDimensionalAvatarController>(child).coloredPicture = picture;
        return thing;
    }

    public static SceneObject New(Model model, string name = Usual, string? paint = null)
    {
        var avatar = Showing(model, name, paint);
        avatar.Add(new ThreeDimensionalAvatarController());
        return avatar;
    }

    /// <summary>An object that only shows the model. Each of the model's points is a child, and what spins stands on its hub.</summary>
    public static SceneObject Showing(Model model, string name, string? paint = null)
    {
        var shown = new SceneObject(name) { new ModelRenderer(model) { Paint = paint } };
        foreach (var (point, at) in model.Points) shown.Add(new SceneObject(point, x: at.X, y: at.Y, z: at.Z));
        if (model.Rotor is { } rotor) shown.Need(Model.Hub).Add(New(rotor, "InternalBarrel"));
        return shown;
    }

    /// <summary>The thing's avatar of that name, ready for use. None in the flat look.</summary>
    public static ThreeDimensionalAvatarController? Avatar(this SceneObject thing, string name = Usual)
    {
        if (!TiltedLook || thing.Find(name)?.Get<ThreeDimensionalAvatarController>() is not { } avatar) return null;
        avatar.Initialize();
        return avatar;
    }
}
