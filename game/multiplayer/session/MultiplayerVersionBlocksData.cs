namespace Bravura.Game;

/// <summary>Which versions of the game can meet online.</summary>
public class MultiplayerVersionBlocksData
{
    public List<MultiplayerVersionsBlock> MultiplayerVersionsBlocks =
    [
        new() { StartingVersion = 1244999, EndingVersion = 1248998, BlockId = 100 },
        new() { StartingVersion = 1248999, EndingVersion = 1250998, BlockId = 101 },
        new() { StartingVersion = 1250999, EndingVersion = 1251998, BlockId = 102 },
        new() { StartingVersion = 1251999, EndingVersion = int.MaxValue, BlockId = 103 },
    ];
}

/// <summary>From one version to another, both included, as numbers of <see cref="VersionExtensions"/>.</summary>
public class MultiplayerVersionsBlock
{
    public int StartingVersion, EndingVersion, BlockId;
}
