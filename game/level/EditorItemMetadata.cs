using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>
/// The settings of one configurable thing of a level, kept beside the rows that say what stands where.
/// Levels store them as JSON under short keys, in this order.
/// </summary>
public class EditorItemMetadata(int id)
{
    public enum EditorItemDirection { Up, Left, Right, Down }

    [JsonPropertyName("fdr")] public EditorItemDirection editorItemDirection { get; set; }
    public int id { get; set; } = id;
    /// <summary>What this one switches, or the targets of a laser.</summary>
    [JsonPropertyName("tid")] public List<int>? targetIds { get; set; }
    [JsonPropertyName("bt")] public GameplayButtonController.ButtonType buttonType { get; set; }
    [JsonPropertyName("cds")] public Point2 coords { get; set; }
    [JsonPropertyName("chr")] public char itemChar { get; set; }
    [JsonPropertyName("as")] public bool activeOnStart { get; set; } = true;
    /// <summary>"RRGGBB", the same for things that are linked.</summary>
    public string? color { get; set; }

    // Each thing has only those that its kind uses.
    [JsonPropertyName("plim")] public PressLevelItemMetadata? pressLevelItemMetadata { get; set; }
    [JsonPropertyName("lhlim")] public LaserHazardLevelItemMetadata? laserHazardLevelItemMetadata { get; set; }
    [JsonPropertyName("dslim")] public DamageSettingLevelItemMetadata? damageSettings { get; set; }
    [JsonPropertyName("mrlim")] public MovableRotatableLevelItemMetadata? movableRotatable { get; set; }
    [JsonPropertyName("lstlim")] public LaserShooterTargetLevelItemMetadata? laserShooterTargetLevelItemMetadata { get; set; }
    [JsonPropertyName("cblim")] public ControlledBombLevelItemMetadata? controlledBombLevelItemMetadata { get; set; }

    [JsonIgnore] public Color Color => Color.TryParse("#" + color, out var parsed) ? parsed : MetadataItemsColorsAssigner.DefaultColor;
    /// <summary>Is none of the times NaN? Times out of bounds are clamped where they are used, but NaN passes every clamp.</summary>
    [JsonIgnore]
    public bool HasSoundTimes => !Array.Exists(
    [
        pressLevelItemMetadata?.InitialDelay, pressLevelItemMetadata?.Interval, pressLevelItemMetadata?.Speed, controlledBombLevelItemMetadata?.Delay,
        laserHazardLevelItemMetadata?.InitialDelay, laserHazardLevelItemMetadata?.Interval, laserHazardLevelItemMetadata?.Duration,
    ], (float? time) => time is float.NaN);
    [JsonIgnore]
    public bool ShowColorInEditor =>
        itemChar is not (EditorCharsHolder.RoundMirrorChar or EditorCharsHolder.LaserMirrorChar or EditorCharsHolder.SquareMirrorChar);
}

// Min and Max bound what the editor offers, Precision is its number of decimals. Times are in seconds.

public class PressLevelItemMetadata
{
    public const float InitialDelayMin = 0, InitialDelayMax = 3;
    public const float IntervalMin = 0, IntervalMax = 3;
    public const float SpeedMin = 0.1f, SpeedMax = 0.3f;
    public const int InitialDelayPrecision = 1, IntervalPrecision = 1, SpeedPrecision = 2;

    [JsonPropertyName("idl")] public float InitialDelay { get; set; }
    [JsonPropertyName("ivl")] public float Interval { get; set; } = 1.5f;
    /// <summary>As the editor's slider has it: the higher, the faster.</summary>
    [JsonPropertyName("sp")] public float Speed { get; set; } = SpeedMin;

    /// <summary>Not a speed, despite its name: seconds that the press takes for each unit of its stroke.</summary>
    [JsonIgnore] public float ModifiedSpeed => SpeedMax - (Speed - SpeedMin);
}

public class LaserHazardLevelItemMetadata
{
    public const float InitialDelayMin = 0, InitialDelayMax = 3;
    public const float IntervalMin = 0.1f, IntervalMax = 3;
    public const float DurationMin = 0.1f, DurationMax = 3;
    public const int InitialDelayPrecision = 1, IntervalPrecision = 1, DurationPrecision = 2;

    [JsonPropertyName("idl")] public float InitialDelay { get; set; }
    [JsonPropertyName("ivl")] public float Interval { get; set; } = 1.55f;
    [JsonPropertyName("dt")] public float Duration { get; set; } = 1.55f;
}

public class ControlledBombLevelItemMetadata
{
    public const float DelayMin = 0, DelayMax = 3;
    public const int DelayPrecision = 1;

    [JsonPropertyName("dl")] public float Delay { get; set; }
}

public class DamageSettingLevelItemMetadata
{
    [JsonPropertyName("dp")] public bool damagesPlayer { get; set; } = true;
    [JsonPropertyName("de")] public bool damagesEnemies { get; set; } = true;
}

public class MovableRotatableLevelItemMetadata
{
    [JsonPropertyName("mv")] public bool movable { get; set; }
    [JsonPropertyName("rt")] public bool rotatable { get; set; }
}

public class LaserShooterTargetLevelItemMetadata
{
    [JsonPropertyName("tt")] public LaserShooterTargetController.LaserShooterTargetType laserShooterTargetType { get; set; }
}
