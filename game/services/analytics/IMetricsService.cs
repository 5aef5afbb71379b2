namespace Bravura.Game;

/// <summary>An analytics service. Calls never wait for its answer.</summary>
public interface IMetricsService
{
    /// <summary>Answers on the main thread, with a problem or none.</summary>
    void Start(Action<string?> ready);

    void LogEvent(string name, IReadOnlyList<ParameterWrapper> parameters);

    void SetUserProperty(string name, string value);

    /// <summary>The game's own reports, each a snapshot of the player.</summary>
    void CustomEvent(string name, Dictionary<string, object> parameters);
}

/// <summary>Tells nobody: it writes to the log of those who work on the game.</summary>
public class LocalMetricsService : IMetricsService
{
    public void Start(Action<string?> ready) => ready(null);

    public void LogEvent(string name, IReadOnlyList<ParameterWrapper> parameters) =>
        DebugHelper.Log($"Event {name} {string.Join(", ", parameters.Select(p => $"{p.parameterName} = {p.parameterValue}"))}");

    public void SetUserProperty(string name, string value) => DebugHelper.Log($"Player {name} = {value}");

    public void CustomEvent(string name, Dictionary<string, object> parameters) =>
        DebugHelper.Log($"Event {name} {string.Join(", ", parameters.Select(p => $"{p.Key} = {p.Value}"))}");
}
