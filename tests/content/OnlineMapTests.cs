using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

public class OnlineMapTests
{
    const string InAll = "ƀ*6 Ɓ ƃ Ƅ ƙ Ə Ɛ À*2"; // starts, double damage, shotgun, minigun, cannon, ammunition, a portal
    const string Planted = "Ƈ ƈ", Beams = "Ɖ Ɗ Ɣ", Late = "ƌ ƍ Ɨ Ƙ"; // mines and guided rocket; laser and railgun; triple and shocker

    // All but the floor, written as in the files. Ƃ is health, Ǝ Ɠ ƕ are ammunition.
    static readonly (MLC Map, string Size, int Season, string Walls, string Pickups)[] maps =
    [
        (MultiplayerLevels.Level1, "15x40", 0, "9*157 B*5 C*4 D E 1*6 8*6 6*4 I*58", $"Ƃ*7 Ǝ*2 ƕ {Planted} {Beams} {Late}"),
        (MultiplayerLevels.Level2, "30x30", 2, "9*198 1*23 8*16 6*8 I*164", $"Ƃ*8 Ǝ Ɠ ƕ {Planted} {Beams} {Late}"),
        (MultiplayerLevels.Level3, "35x35", 1, "9*333 f*311 1*8 8*8 6*4 I*162 Á*2 Â*2 Ã*2", $"Ƃ*10 Ǝ ƕ {Beams} {Late}"),
        (MultiplayerLevels.SmallLevel1, "15x31", 0, "9*130 B*3 C*3 1*6 8*5 6*6 I*42", $"Ƃ*4 Ǝ ƕ {Planted} {Beams}"),
        (MultiplayerLevels.SmallLevel2, "30x20", 2, "9*139 1*13 8*13 6*6 I*106", $"Ƃ*6 Ǝ {Planted} {Late}"),
        (MultiplayerLevels.SmallLevel3, "15x31", 1, "9*130 B*3 C*3 1*6 8*5 6*3 I*43", $"Ƃ*5 Ǝ ƕ*2 {Planted} {Beams} {Late}"),
    ];

    public static TheoryData<int> All => [.. Enumerable.Range(0, maps.Length)];

    [Theory, MemberData(nameof(All))]
    public void A_map_can_be_played_and_holds_what_is_planned(int index)
    {
        var (map, size, season, walls, pickups) = maps[index];
        var grid = new LevelGrid(map.lc!);
        Assert.Equal((size, season), (grid.Size, map.sc));
        Assert.All(grid.Edge, cell => Assert.Equal(IndestructableWallChar, grid[cell]));
        grid.AssertPlayable(MPPlayerSpawn);
        grid.AssertHolds($"{InAll} {walls} {pickups}", anyNumberOf: "0");
    }

    [Theory, InlineData(16, true), InlineData(17, false)]
    public void A_map_with_more_things_than_a_shared_level_can_hold_is_unfit(int rowsOfSpawners, bool fit)
    {
        var map = new MLC { lc = [new(PlayerSpawnChar, 100), .. Enumerable.Repeat(new string(Spawner1Char, 100), rowsOfSpawners)], sc = 0 };
        Assert.Equal(fit, MatchMaps.IsFit(map, players: 2));
    }

    [Fact]
    public void A_map_travels_as_its_rows_and_its_season()
    {
        Assert.Equal("""{"lc":["99"],"sc":1}""", Json.Write(new MLC { lc = ["99"] }));
        Assert.Equal(MultiplayerLevels.Level3.lc, Json.Read<MLC>(Json.Write(MultiplayerLevels.Level3))!.lc);
    }
}
