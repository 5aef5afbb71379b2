namespace Bravura.Game;

/// <summary>
/// Shows every picture in two sizes, at most 128 and 48 pixels, on the three kinds of ground, page after page: "./play --scene Sheet".
/// The larger the window, the more fit on a page.
/// </summary>
sealed class PictureSheet : Component
{
    const float CellWidth = 136, CellHeight = 190; // pixels
    const float PageTime = 2; // seconds

    static readonly string[] grounds = ["#82c87e", "#ecc988", "#d3e4f2"];

    readonly string[] names = [.. Sprite.Names.Where(name => !name.StartsWith("Sprites/")).Order()];
    int page = -1;

    [Scene("Sheet")]
    static IEnumerable<SceneObject> Build()
    {
        yield return new("Camera") { new Camera { OrthoSize = Screen.Height / 2 / Sprite.UnitsPerWorld } };
        yield return new("Sheet") { new PictureSheet() };
    }

    protected override void Update()
    {
        if ((int)(Clock.SceneTime / PageTime) == page) return;
        page = (int)(Clock.SceneTime / PageTime);
        foreach (var old in Owner.Children.ToArray()) old.Destroy();

        int columns = (int)(Screen.Width / CellWidth), rows = Math.Max(1, (int)(Screen.Height / CellHeight / grounds.Length));
        for (int i = 0; i < columns * rows; i++)
        {
            string name = names[(page * columns * rows + i) % names.Length];
            for (int ground = 0; ground < grounds.Length; ground++) Show(name, grounds[ground], i % columns, i / columns * grounds.Length + ground);
        }
    }

    void Show(string name, string ground, int column, int row)
    {
        float x = (column + 0.5f) * CellWidth - Screen.Width / 2, top = Screen.Height / 2 - row * CellHeight;
        Show("white", x, top - CellHeight / 2, new(CellWidth, CellHeight), Color.Parse(ground), 0);
        var size = Sprite.Need(name).Size;
        size *= Math.Min(1, 128 / Math.Max(size.X, size.Y));
        Show(name, x, top - 68, size, Color.White, 1);
        Show(name, x, top - 162, size * 48 / 128, Color.White, 1);
    }

    void Show(string name, float x, float y, Vector2 size, Color tint, int order) =>
        Owner.Add(new SceneObject(name, x: x / Sprite.UnitsPerWorld, y: y / Sprite.UnitsPerWorld)
        {
            new SpriteRenderer(name) { Size = size / Sprite.UnitsPerWorld, Tint = tint, Order = order },
        });
}
