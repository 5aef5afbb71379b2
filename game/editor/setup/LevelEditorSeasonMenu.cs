using static Bravura.Game.EditorLooks;
using static Bravura.Game.TileMap.TilesType;

namespace Bravura.Game;

/// <summary>Chooses the season in which the level is played, at once.</summary>
public class LevelEditorSeasonMenu : Component
{
    static readonly (TileMap.TilesType Season, string Button)[] cards =
        [(SummerTiles, "SummerButton"), (DesertTiles, "DesertButton"), (WinterTiles, "WinterButton")];

    public static void Show(LevelEditorController editor) => Templates.LevelEditorSeasonMenu.Open<LevelEditorSeasonMenu>().Initialize(editor);

    void Initialize(LevelEditorController editor)
    {
        foreach (var (season, button) in cards) Owner.Arm(button, () => SelectSeason(season), Feel.Still);
        Owner.Arm("OKButton", () =>
        {
            editor.RefreshSceneryButtonSprite();
            Owner.Destroy();
        }, Feel.Still);
        SelectSeason(LevelEditorController.LevelToWorkWithTilesType);
    }

    void SelectSeason(TileMap.TilesType chosen)
    {
        if (chosen != LevelEditorController.LevelToWorkWithTilesType) LevelEditorController.NoteChange();
        LevelEditorController.LevelToWorkWithTilesType = chosen;
        foreach (var (season, button) in cards)
            Owner.Need<Picture>(button).Sprite = Sprite.Need(season == chosen ? "ui-selected" : "ui-selected/violet");
        Owner.Need<Picture>("BushImage").Sprite = LevelEditorController.BushSprite(chosen);
    }

    [Template("Templates/UI/Editor/LevelEditorSeasonMenu")]
    static SceneObject Menu() => new("LevelEditorSeasonMenu")
    {
        new Rect("all"), new LevelEditorSeasonMenu(),
        Looks.Dim(),
        new SceneObject("Panel")
        {
            new Rect("C", 0, -10, 740, 370), Looks.Panel(),
            Looks.Ribbon("Ribbon", new("T", 0, -6, 400, 80), "SeasonHeader", 36),
            Looks.Decor("BushImage", new("T", -178, 4, 92, 92), "bush-summer"),
            Card("Summer", -230), Card("Desert", 0), Card("Winter", 230),
            Looks.Ok(new("B", 0, 2)),
        },
    };

    /// <summary>The button's own picture is the outer frame, which marks the chosen season. All three show the same corner of a level.</summary>
    static SceneObject Card(string name, float x)
    {
        string season = name.ToLowerInvariant();
        return new($"{name}Button")
        {
            new Rect("C", x, -2, 220, 240), Looks.Sliced("ui-selected/violet", 32), new Button(),
            new SceneObject("Rim") { new Rect("all", 0, 0, -28, -28), Looks.Sliced("ui-bar-slot", 14, 1.25f) },
            new SceneObject("Mat") { new Rect("all", 0, 0, -38, -38), Mat(season) },
            Looks.Decor("Wall", new("C", 14, 62, 46, 46), "wall-brick"), Looks.Decor("Wall", new("C", 60, 62, 46, 46), "wall-brick"),
            Looks.Decor("Bush", new("C", -52, 56, 66, 66), $"bush-{season}"), Looks.Decor("Bush", new("C", 58, -18, 54, 54), $"bush-{season}"),
            Looks.PlayersTank(new("C", -22, -16, 68, 68), heading: -25),
            Looks.Text($"{name}Text", new("B", 0, 42, 168, 38), 30, $"Season{name}"),
        };
    }
}
