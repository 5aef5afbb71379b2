using System.Numerics;
using System.Reflection;

namespace Bravura.Tests;

public class AppTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_second_app_ends_itself_and_the_first_keeps_everything()
    {
        game.Boot();
        var (app, sounds) = (App, SoundManager.instance);
        app.globalGameStats.Money = 7;
        game.Boot(); // the first scene again, as after the player's data was deleted
        Assert.Same(app, App);
        Assert.Same(sounds, SoundManager.instance);
        Assert.Equal(7, Profile.Money);
        Assert.Single(Stage.All<GlobalCommons>());
    }

    [Fact]
    public void The_parts_of_the_app_start_in_their_order()
    {
        string[] order =
        [
            "GlobalGameStats", "LoadGame", "SetDefaultStaticControlsValuesIfNeeded", // the saved game before all
            "RemoteConfigReader", "MetricsRemoteConfigProcessor", "GetHandshakeResults", "FollowProfile",
            "SetCanvasBounds", "CachedWebRequests", "StateFaderController", "InitMenuTilesTypesSequence", "InitAnalogLimits",
            "Sprites", "InitializeSounds", "InitLoopingSounds", "LevelsContainer", "AdsProcessor", "Purchaser",
            "RequestsHandler", "SocialWorker", "ForceEarlyInit",
            "MetricsInitializer", "CameraController", "SocialnetInitializer", "CheckControlsBounds", "GiveDailyStuff",
        ];
        var started = ((string[])["Created", "Initialize"]).SelectMany(step => CodeReader.Uses(CodeReader.Method(typeof(GlobalCommons), step)))
            .Select(used => used is ConstructorInfo || used.Name is "ProcessInit" or "Initialize" ? used.DeclaringType!.Name : used.Name);
        Assert.Equal(order, started.Where(order.Contains).Distinct());
    }

    [Fact]
    public void Scene_changes_wait_for_one_another_and_each_fades_out_and_in()
    {
        game.Boot();
        App.StateFaderController.ChangeSceneTo(TestScenes.Green);
        App.StateFaderController.ChangeSceneTo(TestScenes.Red, immediate: true);
        Clock.Scale = 0; // a paused level: the fade runs all the same
        var story = new List<string>();
        game.RunUntil(() =>
        {
            float cover = Stage.Find<Picture>("FadeImage")?.Alpha ?? -1;
            string now = $"{Stage.SceneName} {(cover switch { < 0 => "clear", < 0.5f => "light", _ => "dark" })}";
            if (story.LastOrDefault() != now) story.Add(now);
            return Stage.SceneName == TestScenes.Red && !App.StateFaderController.IsCurrentlyFading;
        });
        Assert.Equal(
        [
            "MainMenu clear", "MainMenu light", "MainMenu dark",
            "Green dark", "Green light", "Green clear", "Green light", "Green dark",
            "Red dark", "Red light", "Red clear",
        ], story);
        Assert.Equal(1, Clock.Scale);
        Assert.Equal(TestScenes.Green, StateFaderController.PreviousSceneName);
    }

    [Fact]
    public void Messages_open_one_after_another_even_in_the_next_scene()
    {
        game.Boot();
        var closed = new List<string>();
        foreach (var text in (string[])["one", "two", "three"]) App.MessagesController.ShowSimpleMessage(text, action: () => closed.Add(text));
        App.MessagesController.ShowConfirmationDialog("sure?", () => closed.Add("yes"));
        game.Run(0.1f);
        Stage.Find<Button>("OKButton")!.Click(); // too early: the message is still flying in
        Assert.Empty(closed);

        game.Run(1);
        Assert.Equal("one", Stage.Find<Label>("MessageText")!.Text);
        Assert.Equal("sure?", Stage.Find<Label>("HeaderText")!.Text); // on top of it
        game.Click("YesButton");
        Assert.Equal(["yes"], closed);
        game.Run(1);
        game.Click("OKButton");
        game.Run(1);
        Assert.Equal(["yes", "one"], closed);
        Assert.Equal("two", Stage.Find<Label>("MessageText")!.Text);

        App.StateFaderController.ChangeSceneTo(TestScenes.Green); // "two" goes with its scene
        game.Run(2);
        Assert.Equal("three", Stage.Find<Label>("MessageText")!.Text);
    }

    [Fact]
    public void Widgets_keep_to_the_safe_part_of_the_screen()
    {
        Screen.SafeArea = (80, 0, 1200, 720);
        game.Boot();
        var root = App.CanvasBoundsController.UIRectTransform;
        Assert.Equal(new Vector2(80 / 1280f, 0), root.Need<Rect>().AnchorMin);
        Assert.Equal(Vector2.One, root.Need<Rect>().AnchorMax);
        Assert.Same(root, Stage.Find("TanksText")!.Parent);

        SetCanvasBounds.RemoveCovers = false;
        game.Load(TestScenes.Green);
        var cover = Stage.Find("VisibleAreaCover")!.Need<Rect>();
        Assert.Equal(100, cover.Size.X, 0.01f);
        Assert.Equal(80 / 1280f * Canvas.Size.X, cover.Position.X, 0.01f); // its right edge on the root's left one
    }

    [Fact]
    public void The_ad_scene_leads_on_even_without_an_ad()
    {
        game.Boot();
        Profile.EnableDM = true; // for developers an ad is always due
        App.SceneToTransferTo = TestScenes.Green;
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_PLAYAD);
        game.RunUntil(() => Stage.SceneName == TestScenes.Green);
    }

    [Fact]
    public void A_list_tells_which_option_was_tapped()
    {
        game.Boot();
        int picked = -1;
        ListSelectorController.Show(["a", "b", "b"], "", index => picked = index);
        game.Run(0.5f);
        var rows = Stage.All<Button>().Where(button => button.Owner.Name == "SelectorListItem").ToList();
        Assert.Equal([-40, -110, -180], rows.Select(row => row.Owner.Need<Rect>().Position.Y));
        Assert.Equal(410, Stage.Find<Rect>("ScrollViewContent")!.Size.Y);
        rows[2].Click();
        game.Run(0.5f);
        Assert.Equal(1, picked); // of equal options, the first
        Assert.Null(Stage.Find("ListSelector"));
    }

    [Fact]
    public void The_season_behind_the_menus_never_comes_twice_in_a_row()
    {
        game.Boot(); // the main menu shows the first of thirty
        var seasons = Enumerable.Range(0, 31).Select(_ => App.GetTilesTypeForMenu()).ToList();
        Assert.Equal(TileMap.TilesType.SummerTiles, seasons[29]);
        Assert.Equal(seasons[0], seasons[30]);
        for (int i = 1; i < 29; i++) Assert.NotEqual(seasons[i - 1], seasons[i]);
    }

    [Fact]
    public void A_failure_to_save_is_reported_only_once()
    {
        using var game = new HeadlessGame();
        game.Boot();
        File.Delete(GlobalCommons.SaveDataPath);
        Directory.CreateDirectory(GlobalCommons.SaveDataPath); // no file can take its place
        App.SaveGame();
        App.SaveGame();
        game.Run(1);
        Assert.Equal(Localized("SavegameFailed"), Stage.Find<Label>("MessageText")?.Text);
        game.Click("OKButton");
        game.Run(1);
        Assert.False(SimpleUIMessageController.Active);
    }
}

static class TestScenes
{
    public const string Green = "Green", Red = "Red";

    [Scene(Green)] static SceneObject[] GreenScene() => [new("Camera") { new Camera() }, new("Canvas") { new Canvas() }];
    [Scene(Red)] static SceneObject[] RedScene() => GreenScene();
}
