using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

public sealed class LevelTextTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_level_is_written_in_the_exact_format_and_reads_back_with_its_records()
    {
        var desk = new EditorDesk(game);
        desk.Open("99g99", "94\u009EX9", "9e999");
        (LevelToWorkWith, EditorLevelDamageMultiplier) = (desk.Editor.GetLevelList(), 1.05f);
        LevelToWorkWithTilesType = TileMap.TilesType.DesertTiles;
        EditorItemMetadataItems = [new(4) { itemChar = '\u009E', coords = new(2, 1) }];

        string upload = GetLevelForUploading();
        Assert.Matches("""^\{"levelData":"[^"]+","metadataData":"[^"]+"\}$""", upload);
        string plain = Extensions.ScrambleUnzip(Json.Read<LevelUploadData>(upload)!.levelData);
        Assert.Equal("9e999,94\u009EX9,99g99:1.05:2", plain);

        Assert.True(LoadCustomLevel(upload));
        Assert.Equal(LevelToWorkWith, LoadedCustomLevel);
        Assert.Equal((1.05f, TileMap.TilesType.DesertTiles), (LoadedCustomLevelDamageMultiplier, LoadedCustomLevelTilesType));
        Assert.Equal(4, Assert.Single(LoadedCustomLevelMetadataItems!).id);
        Assert.True(LoadCustomLevel(plain));
        Assert.Null(LoadedCustomLevelMetadataItems);
    }

    static string Upload(string level, string records) =>
        Json.Write(new LevelUploadData(Extensions.ScrambleZip(level), records == "" ? "" : Extensions.ScrambleZip(records)));

    [Fact]
    public void The_reader_refuses_what_cannot_be_played_and_keeps_the_level_that_it_had()
    {
        string[] taken = ["4X:0:0", "4¾:1e0:1", "4" + new string('5', 39) + ":1:2", Upload("4X:1:0", ""), "40,0X:1:0"];
        string[] refused =
        [
            "", "null", "{}", "4X", "4X:1", "4X:one:0", "4X:1:0:0", "0X:1:0", "41:1:0", "4X,0:1:0", "4X,40:1:0", "4X:1:99", "4X:1:-1",
            "4X:-1:0", "4X:NaN:0", "4X:1e99:0", "4X" + new string('0', 39) + ":1:0", "4,X" + string.Concat(Enumerable.Repeat(",0", 39)) + ":1:0",
            Upload("4X:1:0", """{"eimi":[null]}"""), """{"levelData":"?","metadataData":""}""",
            Upload("4X¢:1:0", """{"eimi":[{"id":1,"cds":{"x":2,"y":0},"plim":{"sp":"NaN"}}]}"""),
        ];
        Assert.All(taken, text => Assert.True(LoadCustomLevel(text)));
        Assert.All(refused, text => Assert.False(LoadCustomLevel(text)));
        Assert.Equal(["40", "0X"], LoadedCustomLevel);
    }

    [Theory]
    [InlineData(1600, 2, 1, true), InlineData(2, 1600, 1, true)]
    [InlineData(1601, 0, 1, false), InlineData(2, 1601, 1, false)]
    [InlineData(500_000, 0, 1, false), InlineData(1000, 0, 500, false)] // the last one has 500 lists under the same key
    [InlineData(3_000_000, 0, 1, false)] // too many even to be unpacked
    public void More_records_or_links_than_a_level_can_have_cells_are_refused_before_they_are_created(int records, int links, int lists, bool taken)
    {
        static string Times(int count, string item) => string.Join(',', Enumerable.Repeat(item, count));
        string record = links == 0 ? "{}" : $$"""{"cds":{"x":1,"y":1},"tid":[{{Times(links, "7")}}]}""";
        string upload = Upload("4X:1:0", "{" + Times(lists, $"\"eimi\":[{Times(records, record)}]") + "}");

        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(taken, LoadCustomLevel(upload));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 20_000_000); // half a million records take far more
        Assert.Equal(taken ? records : null, LoadedCustomLevelMetadataItems?.Count);
    }

    [Theory]
    [InlineData(1, 1599, false, true), InlineData(40, 40, false, true)]
    [InlineData(40, 41, false, false), InlineData(40, 41, true, false)]
    public void A_level_whose_switches_work_more_things_in_all_than_a_level_can_have_cells_is_refused(int switches, int gates, bool oneId, bool taken)
    {
        List<int> ids = [.. Enumerable.Range(1, gates).Select(id => oneId ? 1 : id)];
        List<EditorItemMetadata> records =
        [
            .. ids.Select(id => new EditorItemMetadata(id)),
            .. Enumerable.Range(1, switches).Select(i => new EditorItemMetadata(-i) { targetIds = [.. ids.Distinct()] }),
        ];
        Assert.Equal(taken, LoadCustomLevel(Upload("4X:1:0", Json.Write(new LevelMetadataWrapper(records)))));
    }

    [Theory]
    [InlineData(50, "", LevelValidationResult.OK), InlineData(50, "X", LevelValidationResult.TooManyEnemies)]
    [InlineData(49, "nuX(nun", LevelValidationResult.TooManyEnemies)]
    public void A_spawner_counts_as_six_foes(int spawners, string others, LevelValidationResult expected) =>
        Assert.Equal(expected, ValidateLevel(["4" + new string('5', spawners), others], silent: true));

    [Theory]
    [InlineData("5>2 2>3 3 0", "FFFF00 FFFF00 FFFF00 FF8000")] // the last source in the order of ids gives the colour
    [InlineData("0>1 1>2 2>3 3>0", "00FF00 00FF00 00FF00 00FF00")]
    [InlineData("0>99 1>99 2>99 3>99 4>99 5>99 6>99 7>99 8>99 9>99", "00FF00 FFFF00 FF0000 00FFFF FF00FF FFA0C0 FFE0A0 DBB6FF 8D8DFF 00FF00")]
    public void Linked_things_share_a_colour(string links, string colors)
    {
        var records = links.Split(' ').Select(link => link.Split('>').Select(int.Parse).ToList())
            .Select(ids => new EditorItemMetadata(ids[0]) { targetIds = ids[1..], color = "123456" }).ToList();
        MetadataItemsColorsAssigner.AssignColors(records);
        Assert.Equal(colors, string.Join(' ', records.Select(record => record.color)));
    }
}
