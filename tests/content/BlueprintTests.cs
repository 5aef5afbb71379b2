using System.Text.RegularExpressions;

namespace Bravura.Tests;

/// <summary>Everything that the game can build, also what no other test comes near.</summary>
public partial class BlueprintTests
{
    static readonly string gameFolder = Path.Combine(AppContext.BaseDirectory, "../../../../game");

    /// <summary>Classes that look for children in objects which other classes have built.</summary>
    static readonly string[] lookIntoOthers =
    [
        "GameplayCommons",
        "PlayRewardedAdSceneController",
    ];

    static IEnumerable<string> GameScenes => Blueprints.SceneNames.Order();

    static IEnumerable<SceneObject> Everything(SceneObject tree) => tree.Children.SelectMany(Everything).Prepend(tree);

    /// <summary>The objects of each template and scene, built but not put on the stage. A missing picture throws.</summary>
    static List<List<SceneObject>> BuildAll() =>
    [
        .. Blueprints.TemplatePaths.Select(path => Everything(Blueprints.Build(path)!).ToList()),
        .. GameScenes.Select(name => Blueprints.BuildScene(name).SelectMany(Everything).ToList()),
    ];

    /// <summary>All names that the game's code looks up in this way, each with the class that does.</summary>
    static List<(string Class, string Name)> Named(Regex how) =>
    [
        .. from file in Directory.EnumerateFiles(gameFolder, "*.cs", SearchOption.AllDirectories)
           where !file.Contains("/obj/")
           from match in how.Matches(File.ReadAllText(file))
           select (Path.GetFileName(file).Split('.')[0], match.Groups["name"].Value),
    ];

    [GeneratedRegex("""((?<!Sprite|Model)\.(Need(<\w+>)?|Arm|Bind|Disarm)|Owner\.Write)\("(?<name>[\w ]+)"[,)]""")]
    private static partial Regex ChildLookUp { get; }

    [GeneratedRegex("""(Sprite\.Need|new (Picture|SpriteRenderer))\("(?<name>[^"]+)"\)""")]
    private static partial Regex PictureLookUp { get; }

    [GeneratedRegex("""\b(Localized|GetLocalizedText|Screens\.(Tell|Ask))\("(?<name>\w+)"[,)]""")]
    private static partial Regex TextLookUp { get; }

    [Fact]
    public void Every_child_that_a_controller_looks_up_is_built()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        var trees = BuildAll();
        var lookUps = Named(ChildLookUp);
        Assert.Contains(("ConfirmationWindow", "YesButton"), lookUps);

        Assert.Empty(lookUps.Where(it => !TreesOf(it.Class).Any(tree => tree.Exists(part => part.Name == it.Name))).Distinct().Select(it => $"{it}"));

        // Those that the controller is part of or spawns; one that is part of none may look into any.
        List<List<SceneObject>> TreesOf(string controller)
        {
            var own = trees.FindAll(tree => tree.Exists(part => part.GetAllBelow<Component>().Exists(it => it.GetType().Name == controller)));
            if (own.Count == 0 || lookIntoOthers.Contains(controller)) return trees;
            var spawned = typeof(Templates).Assembly.GetTypes().Where(type => (type.DeclaringType ?? type).Name == controller)
                .SelectMany(CodeReader.TemplatesUsedBy).Select(template => template.Template).OfType<SceneObject>();
            return [.. own, .. spawned.Select(tree => Everything(tree).ToList())];
        }
    }

    [Fact]
    public void Every_picture_and_text_that_is_named_exists()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        var keys = BuildAll().SelectMany(tree => tree).Select(part => part.Get<LocalizedText>()?.LocalizationKey).OfType<string>()
            .Concat(Enum.GetNames<PerksState.PerkType>().SelectMany(perk => (string[])[$"{perk}Perk", $"{perk}PerkDescription"]));

        Assert.Empty(keys.Concat(Named(TextLookUp).Select(it => it.Name)).Except(LocalizationManager.LoadTexts(SystemLanguage.English).Keys));
        Assert.DoesNotContain(Named(PictureLookUp), it => Sprite.Load(it.Name) == null);
    }

    [Fact]
    public void Every_scene_loads_and_runs()
    {
        using var game = new HeadlessGame();
        game.Boot();
        foreach (var scene in GameScenes)
        {
            (App.SelectedLevel, App.gameplayMode) = (1, GameplayMode.RegularLevel);
            game.Load(scene);
            game.Run(0.3f);
        }
    }
}
