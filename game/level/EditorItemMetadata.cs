namespace Bravura.Game;

/// <summary>The settings of one configurable thing of a level.</summary>
public class EditorItemMetadata;
