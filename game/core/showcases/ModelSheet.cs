namespace Bravura.Game;

/// <summary>
/// Shows every model, page after page: "./play --scene ModelSheet". Turrets stand on a hull. The larger the window, the more fit on a page.
/// </summary>
sealed class ModelSheet : Component
{
    const float CellPixels = 160, Cell = 1.9f; // side of a cell on the screen, and in world units
    const float PageTime = 4; // seconds
    const float TurnSpeed = 30; // degrees per second
    const float Far = 10; // times the camera's usual distance, so that all models are seen from the same angle

    static readonly string[] parts = ["barrel-", "tracks", "-head", "-eye", "spawner-plate"];

    readonly string[] names = [.. Model.Names.Where(name => !parts.Any(name.Contains)).Order()];
    readonly List<SceneObject> turning = [];
    int page = -1;

    [Scene("ModelSheet")]
    static IEnumerable<SceneObject> Build()
    {
        var tilt = new Tilt(behind: 7.28f * Far, height: 20 * Far);
        tilt.FieldOfView *= tilt.PixelsPerUnit / (CellPixels / Cell);
        yield return new("Camera") { new Camera { Tilt = tilt, Background = Color.Parse("#82c87e") } };
        yield return new("Sheet") { new ModelSheet() };
    }

    protected override void Update()
    {
        foreach (var one in turning) one.Rotation += TurnSpeed * Clock.Delta;
        if ((int)(Clock.SceneTime / PageTime) == page) return;
        page = (int)(Clock.SceneTime / PageTime);
        foreach (var old in Owner.Children.ToArray()) old.Destroy();
        turning.Clear();

        int columns = Math.Max(1, (int)(Screen.Width / CellPixels)), rows = Math.Max(1, (int)(Screen.Height / CellPixels));
        int first = page % ((names.Length - 1) / (columns * rows) + 1) * columns * rows;
        for (int i = 0; i < columns * rows && first + i < names.Length; i++)
            Show(names[first + i], Camera.Main!.ScreenToWorld(new((i % columns + 0.5f) * CellPixels, Screen.Height - (i / columns + 0.6f) * CellPixels)));
    }

    void Show(string name, Vector3 at)
    {
        var model = Model.Need(name);
        var stand = new SceneObject(name, x: at.X, y: at.Y, scale: name == "plane" ? 0.7f : 1);
        var shown = new SceneObject("Model") { new ModelRenderer(model) { Alpha = name == "ice" ? 0.55f : 1 } };
        if (model.Rotor is { } rotor && model.Points[Model.Hub] is var hub)
            shown.Add(new SceneObject("Rotor", x: hub.X, y: hub.Y, z: hub.Z) { new ModelRenderer(rotor) });
        if (name.Split("-turret-") is [var side, _])
        {
            stand.Add(new ModelRenderer(side == "player" ? "player-hull" : $"{side}-hull-machinegun") { Paint = model.Paint });
            shown.LocalPosition = new(0, 0, (side == "boss" ? -74 : -62) / Sprite.UnitsPerWorld);
        }
        if (name.StartsWith("spawner")) stand.Add(new ModelRenderer("spawner-plate"));
        stand.Add(shown);
        Owner.Add(stand);
        if (name.Contains("-turret-") || name.Contains("-hull")) turning.Add(stand);

        Owner.Add(new SceneObject("Name", x: at.X, y: at.Y - 1)
        {
            new Canvas { InWorld = true, Layer = SortingLayers.TutorialText },
            new Rect("C", width: 210, height: 24),
            new Label(name, 17),
        });
    }
}
