using System.Runtime.CompilerServices;
using System.Text.Json;
using Bravura.Server;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

/// <summary>The levels in assets/levels/community, with which a new server begins.</summary>
public class StarterLevelTests
{
    public static IEnumerable<string> Files =>
        Directory.GetFiles(Path.Combine(LevelFiles.Folder, "community"), "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    public static TheoryData<string> Each => [.. Files];

    static string[] Notes(string file) => [.. LevelFiles.ReadText($"community/{file}.txt")!.Split('\n').Where(line => line.StartsWith("//"))];
    static string[] Note(string file, string key) => Notes(file).Single(line => line.StartsWith($"// {key}:")).Split(' ')[2..];

    static string PackedFile([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../server/Web/starter-levels.json");

    /// <summary>As the editor would share it.</summary>
    public static StarterLevels.Level Pack(string file)
    {
        var records = Json.Read<LevelMetadataWrapper>(LevelFiles.ReadText($"community/{file}.json")!)!.EditorItemMetadataItems!;
        MetadataItemsColorsAssigner.AssignColors(records);
        WorkWith(LevelFiles.Read($"community/{file}"), records, Enum.Parse<TileMap.TilesType>(Note(file, "Season")[0] + "Tiles"));
        EditorLevelDamageMultiplier = 1;
        return new(Notes(file)[0][2..].Split(':')[0].Trim(), GetLevelForUploading());
    }

    [Fact]
    public void The_server_has_the_starter_levels_as_they_are_drawn()
    {
        using var game = new HeadlessGame();
        var drawn = Files.Select(Pack).ToList();
        if (drawn.Select(Unpacked).SequenceEqual(StarterLevels.All().Select(Unpacked))) return;
        File.WriteAllText(PackedFile(), JsonSerializer.Serialize(drawn, new JsonSerializerOptions { WriteIndented = true }) + "\n");
        Assert.Fail("They had changed, and are packed anew now. Run this again.");

        // The same text need not be packed to the same bytes everywhere.
        static string Unpacked(StarterLevels.Level level) => Json.Read<LevelUploadData>(level.Data) is { } upload
            ? level.Name + Extensions.ScrambleUnzip(upload.levelData) + Extensions.ScrambleUnzip(upload.metadataData) : "";
    }

    [Fact]
    public void A_new_server_lists_the_starter_levels_once_and_unplayed_and_a_later_version_mends_them()
    {
        using var server = new TestServer(withStarterLevels: true);
        server.Stop();
        server.Start();
        TestServer.Wait(server.Database.Change("update level_data set data = 'old'", new { }));
        server.Stop();
        server.Start();
        Assert.Contains(TestServer.Wait(server.Levels.Load(1))!.Data, StarterLevels.All().Select(level => level.Data));
        using var game = new HeadlessGame();
        var desk = new CommunityDesk(game);
        desk.Boot(server.Address);
        desk.Enter();
        desk.OpenRow(0);
        Assert.Equal(Localized("CustomLevelWasNeverPlayed"), desk.Text("SuccessfulPercentageText"));
        desk.ClosePopup();
        desk.ScrollToEnd(desk.Browser.Owner);
        Assert.Equal(Files.Select(file => $"\"{Pack(file).Name}\" - Bravura Tanks"), desk.RowTexts);
    }

    [Theory, MemberData(nameof(Each))]
    public void A_starter_level_is_won_by_the_way_in_its_notes(string file)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Assert.True(LoadCustomLevel(Pack(file).Data));
        game.StartLevel(mode: GameplayMode.CustomLevel);
        game.AfterFrame = () =>
        {
            if (Player.HPPercentage is > 0 and < 1) Player.PickupHealthBonus(); // the pilot does not dodge
        };
        new Pilot(game).Win(Note(file, "Way"));
    }
}
