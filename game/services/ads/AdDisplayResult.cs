namespace Bravura.Game;

/// <summary>How an ad ended. Only a finished one earns its reward.</summary>
public enum AdDisplayResult { Finished, Skipped, Failed }
