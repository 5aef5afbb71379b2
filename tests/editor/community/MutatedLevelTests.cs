using System.Text.RegularExpressions;
using Bravura.Server;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

/// <summary>Anybody may share anything. Whatever it is, it is refused, given up while it is built, or played.</summary>
public class MutatedLevelTests
{
    public enum Fate { Refused, Abandoned, Played }

    static readonly char[] things = [.. typeof(EditorCharsHolder).GetFields().Select(it => it.GetValue(null)).OfType<char>(), 'À', 'Á', '\0', ',', ':'];
    static readonly string[] values = ["0", "1", "2", "3", "7", "-1", "99", "2147483647", "1e30", "-1e30", "1e-30", "\"NaN\"", "\"Infinity\"", "null", "[]"];

    [Fact]
    public void No_level_from_outside_breaks_the_game()
    {
        using var game = new HeadlessGame();
        game.Boot();
        Assert.Equal(Enum.GetValues<Fate>(), Enumerable.Range(0, 40).Select(seed => Try(game, seed)).Distinct().Order());
    }

    internal static Fate Try(HeadlessGame game, int seed)
    {
        var random = new Random(seed);
        var starters = StarterLevels.All();
        if (!LoadCustomLevel(Mutated(starters[random.Next(starters.Length)].Data, random))) return Fate.Refused;

        game.StartLevel(mode: GameplayMode.CustomLevel, untilBuilt: false);
        game.RunUntil(() => MainMenuController.FailedLevelMessagePending || Gameplay.LevelFullyInitialized);
        if (MainMenuController.FailedLevelMessagePending)
        {
            game.Read("UnknownItemsUpdateGame");
            return Fate.Abandoned;
        }
        Controls.SetKey(Key.D, true);
        game.Run(1);
        Controls.ReleaseAll();
        return Fate.Played;
    }

    static string Mutated(string data, Random random)
    {
        var upload = Json.Read<LevelUploadData>(data)!;
        string level = Extensions.ScrambleUnzip(upload.levelData), records = Extensions.ScrambleUnzip(upload.metadataData);

        T Any<T>(T[] all) => all[random.Next(all.Length)];
        string Swap(string text, string pattern, string by) => Regex.Matches(text, pattern) is { Count: > 0 } all && all[random.Next(all.Count)] is var one
            ? text.Remove(one.Index, one.Length).Insert(one.Index, by) : text;

        for (int changes = random.Next(1, 5); changes > 0; changes--)
            switch (random.Next(12))
            {
                case < 3: level = Swap(level, "[^,:]", $"{Any(things)}"); break;
                case 3: level = level.Replace(Any(['0', '9', 'f', 'I']), Any(things)); break;
                case 4: level = Swap(level, "[^,:]+,", ""); break;
                case 5: level = Swap(level, "(?<=:)[^:]+", Any(values).Trim('"')); break;
                case < 9: records = Swap(records, @"-?[\d.]+(?=[,}\]])|true|false", Any(values)); break;
                case 9: records = Swap(records, "(?<=\"(chr|color)\":)\"[^\"]*\"", Json.Write($"{Any(things)}")); break;
                case 10: records = Swap(records, @"\{[^{}]*\}|\[[\d,]*\]", Any(["null", "{}", "[1,1,2,3,4,5]"])); break;
                default: level = Swap(level, "(?<=0)[0,]", Any(["", "00", "À", "4"])); break;
            }
        data = Json.Write(new LevelUploadData(Extensions.ScrambleZip(level), Extensions.ScrambleZip(records)));
        return random.Next(20) == 0 ? Swap(data, ".", $"{Any(things)}") : data;
    }
}
