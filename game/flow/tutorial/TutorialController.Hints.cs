namespace Bravura.Game;

// The signs that stand in the first level, over its fog
public partial class TutorialController
{
    [Template("Templates/Tutorial/TutorialCrateSprite", "TutorialCrateSprite", 15.91f, 6.16f, "hint-below", "TutorialCrateHint")]
    [Template("Templates/Tutorial/TutorialBarrelSprite", "TutorialBarrelSprite", 24.32f, 2.76f, "hint-above", "TutorialBarrelHint")]
    [Template("Templates/Tutorial/TutorialBlocksSprite", "TutorialBlocksSprite", 7.5f, 2.3f, "hint-above", "TutorialBlocksHint")]
    static SceneObject Bubble(string name, float x, float y, string picture, string words)
    {
        var sign = Sign(name, x, y, 352, 168, picture);
        sign.Add(Looks.Text("HintLabel", new("C", 0, picture == "hint-below" ? 26 : -26, 312, 92), 32, words, TextWeight.Bold));
        return sign;
    }

    /// <summary>Stands behind the factory, clear of the way to it. It disappears with the factory, so it tells beforehand where to go next.</summary>
    [Template("Templates/Tutorial/TutorialSpawnerSprite")]
    static SceneObject Factory()
    {
        var sign = Sign("TutorialSpawnerSprite", 26.16f, 26.15f, 480, 168, "hint-way");
        sign.Add(Looks.Text("HintLabel", new("C", 48, 26, 350, 92), 32, "TutorialSpawnerHint", TextWeight.Bold));
        return sign;
    }

    [Template("Templates/Tutorial/TutorialCoins")]
    static SceneObject Coins()
    {
        var sign = Sign("TutorialCoins", 11.8f, 7.7f, 352, 112, "hint-coins");
        sign.Add(Looks.Text("HintLabel", new("C", 42, 0, 220, 84), 32, "TutorialCoinsHint", TextWeight.Bold));
        return sign;
    }

    [Template("Templates/Tutorial/TutorialBonuses")]
    static SceneObject Bonuses()
    {
        var sign = Sign("TutorialBonuses", 15.2f, 0.75f, 912, 168, "hint-bonuses");
        string[] words = ["Repair", "Ammo", "Power", "Freeze", "Hide", "Map"];
        for (int i = 0; i < words.Length; i++)
            sign.Add(Looks.Text($"HintLabel{i + 1}", new("L", 86 + 148 * i, -48, 140, 40), 28, $"TutorialHint{words[i]}", TextWeight.Bold));
        return sign;
    }

    static SceneObject Sign(string name, float x, float y, float width, float height, string picture) => new(name, x: x, y: y)
    {
        new Canvas { InWorld = true, Layer = SortingLayers.TutorialText }, new Rect("C", 0, 0, width, height), new Group(), new Picture(picture),
    };
}
