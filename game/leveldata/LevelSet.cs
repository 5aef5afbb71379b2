namespace Bravura.Game;

/// <summary>A set of the game's own levels. Level 1 is the first.</summary>
public class LevelSet
{
    public readonly List<List<string>> allLevels = [];
    public readonly List<string> tutorialLevel, survivalLevel;

    /// <summary>A level in this folder replaces the one of the same name that all sets share.</summary>
    protected LevelSet(string? folder, string tutorial)
    {
        List<string>? Read(string name) => (folder == null ? null : LevelFiles.Read($"{folder}/{name}")) ?? LevelFiles.Read(name);
        tutorialLevel = Read(tutorial)!;
        survivalLevel = Read("survival")!;
        for (int i = 0; i < LevelsContainer.LevelsCount; i++) allLevels.Add(Read($"{i + 1:000}")!);
    }

    /// <summary>Logs which kinds of spawners, bosses and turrets stand in each level.</summary>
    public void TraceLevelsStats()
    {
        var text = new System.Text.StringBuilder();
        for (int i = 0; i < allLevels.Count; i++)
        {
            string Kinds(char[] kinds) =>
                string.Join(',', allLevels[i].SelectMany(row => row).Select(c => Array.IndexOf(kinds, c) + 1).Where(kind => kind > 0));
            text.Append($"Level {i + 1} output:\nSpawners: {Kinds(EditorChars.AllSpawnerChars)}\n");
            text.Append($"Bosses:   {Kinds(EditorChars.AllBossChars)}\nTurrets:  {Kinds(EditorChars.AllTurretChars)}\n");
            text.Append("----------------------\n");
        }
        DebugHelper.Log(text.ToString());
    }
}

/// <summary>The levels with switches, lasers and presses. The campaign plays the others; tutorial and survival are from here.</summary>
public class AllLevels() : LevelSet("switches", "tutorial");

/// <summary>The levels of the campaign. Its tutorial is not played.</summary>
public class OldAllLevels() : LevelSet(null, "tutorial-old");
