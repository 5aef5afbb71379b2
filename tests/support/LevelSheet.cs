using SkiaSharp;

namespace Bravura.Tests;

/// <summary>Levels side by side as the game draws them, each whole, without fog, and with its name.</summary>
static class LevelSheet
{
    static readonly Vector2 PictureSize = new(480, 480);

    public static void Save(HeadlessGame game, IEnumerable<int> numbers, string file)
    {
        Screen.Size = PictureSize;
        FilmStrip.Save([.. numbers.Select(number => Picture(game, number))], file);
    }

    static SKBitmap Picture(HeadlessGame game, int number)
    {
        game.StartLevel(number);
        Gameplay.visibilityController!.RevealAllImmediate();
        Canvas.Main!.Owner.Active = false;
        game.Run(0.6f); // until the flashes are over
        Stage.First<CloudFog>()!.Enabled = false; // revealing does not remove the clouds far outside
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies) enemy.TankBase.Active = enemy.TankTurret.Active = true; // distant ones sleep, and are hidden
        var size = new Vector2(Gameplay.currentLevel[0].Length, Gameplay.currentLevel.Count);
        var camera = Camera.Main!;
        camera.Owner.Position = ((size - Vector2.One) * GlobalCommons.GRID_SIZE / 2).AtZ(camera.Owner.Position.Z);
        camera.OrthoSize = 1.1f * MathF.Max(size.X, size.Y) * GlobalCommons.GRID_SIZE / 2; // with room for the name

        var picture = Painter.Shot();
        using var canvas = new SKCanvas(picture);
        using var font = new SKFont { Size = 18, Embolden = true };
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawText($"{number} {Name(number)}", 6, 18, SKTextAlign.Left, font, ink);
        return picture;
    }

    /// <summary>The beginning of the first note in the level's file.</summary>
    static string Name(int number) =>
        LevelFiles.ReadText($"{number:000}.txt") is ['/', '/', .. var note] ? note.Split(':', '.', '\n')[0].Trim() : "";
}
