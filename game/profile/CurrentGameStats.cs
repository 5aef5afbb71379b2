namespace Bravura.Game;

/// <summary>What happened in the running level.</summary>
public class CurrentGameStats;
