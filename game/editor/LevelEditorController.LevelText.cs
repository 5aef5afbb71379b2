using System.Globalization;
using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// A level as one line of text, "row,row,row:multiplier:season", and whether it can be played
public partial class LevelEditorController
{
    public enum LevelValidationResult { OK, Fail, TooManyEnemies }

    const int MostEnemies = 300, EnemiesPerSpawner = 6;

    // Another player's level, chosen to be played
    public static List<string>? LoadedCustomLevel;
    public static TileMap.TilesType LoadedCustomLevelTilesType;
    public static List<EditorItemMetadata>? LoadedCustomLevelMetadataItems;
    public static string? LoadedCustomLevelID, LoadedCustomLevelCreatorID;
    public static float LoadedCustomLevelDamageMultiplier;

    /// <summary>The level being made as the server takes it: a <see cref="LevelUploadData"/> in JSON.</summary>
    public static string GetLevelForUploading()
    {
        string level = FormattableString.Invariant(
            $"{string.Join(',', LevelToWorkWith ?? [])}:{EditorLevelDamageMultiplier}:{(int)LevelToWorkWithTilesType}");
        return Json.Write(new LevelUploadData(Extensions.ScrambleZip(level), CurrentEditorLevelMetadata));
    }

    /// <summary>Loads a downloaded level, plain or packed as for uploading. False if it is broken; then the level loaded before stays.</summary>
    public static bool LoadCustomLevel(string levelStr) => Attempt(() =>
    {
        ParseAndValidateLevel(levelStr);
        LoadedCustomLevelMetadataItems = null;
    }) || Attempt(() =>
    {
        var upload = Json.Read<LevelUploadData>(levelStr) ?? throw new FormatException("no level");
        var records = Extensions.UnpackLevelMetadata(upload.metadataData, out bool oversized);
        if (oversized) throw new FormatException("too many settings");
        if (records != null && records.Exists(record => record is not { HasSoundTimes: true })) throw new FormatException("broken settings");
        if (records != null && LevelMetadataWrapper.IsOverlinked(records)) throw new FormatException("too many links");
        ParseAndValidateLevel(Extensions.ScrambleUnzip(upload.levelData));
        LoadedCustomLevelMetadataItems = records;
    });

    static bool Attempt(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (Exception) // what others send may fail in any way
        {
            return false;
        }
    }

    /// <summary>Loads a level in plain text, or throws.</summary>
    public static void ParseAndValidateLevel(string levelStr)
    {
        if (levelStr.Split(':', 3) is not [var cells, var multiplierText, var seasonText]) throw new FormatException("no level");
        float multiplier = float.Parse(multiplierText, NumberStyles.Float, CultureInfo.InvariantCulture);
        var season = (TileMap.TilesType)int.Parse(seasonText, CultureInfo.InvariantCulture);
        List<string> rows = [.. cells.Split(',', MAX_LEVEL_HEIGHT + 1)];

        bool sound = float.IsFinite(multiplier) && multiplier >= 0 && Enum.IsDefined(season) && HasPlayableShape(rows);
        if (!sound || ValidateLevel(rows, silent: true) == LevelValidationResult.Fail) throw new FormatException("aaatatatata...");
        LoadedCustomLevel = rows;
        LoadedCustomLevelDamageMultiplier = multiplier;
        LoadedCustomLevelTilesType = season;
    }

    /// <summary>A rectangle that is not too large, with exactly one place to start.</summary>
    public static bool HasPlayableShape(List<string> rows) =>
        rows.Count is > 0 and <= MAX_LEVEL_HEIGHT && rows[0].Length <= MAX_LEVEL_WIDTH
        && rows.TrueForAll(row => row.Length == rows[0].Length) && rows.Sum(row => row.Count(PlayerSpawnChar)) == 1;

    /// <summary>Unless silent, it tells the player what is missing.</summary>
    public static LevelValidationResult ValidateLevel(List<string> levelToTest, bool silent)
    {
        string cells = string.Concat(levelToTest);
        int Count(char[] kinds) => cells.Count(kinds.Contains);
        int enemies = EnemiesPerSpawner * Count(EditorChars.AllSpawnerChars)
            + Count(EditorChars.AllBossChars) + Count(EditorChars.AllTurretChars) + Count(EditorChars.AllEnemySimpleTankChars);

        if (!cells.Contains(PlayerSpawnChar))
        {
            if (!silent) Screens.Tell("EditorStartingPointNotSpecified");
            return LevelValidationResult.Fail;
        }
        if (enemies == 0 && !cells.Contains(LevelGoal))
        {
            if (!silent) App.MessagesController.ShowSimpleMessage(Localized("EditorCongratsWon") + "\n" + Localized("EditorAddEnemies"));
            return LevelValidationResult.Fail;
        }
        return enemies > MostEnemies ? LevelValidationResult.TooManyEnemies : LevelValidationResult.OK;
    }
}
