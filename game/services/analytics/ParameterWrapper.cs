namespace Bravura.Game;

public record ParameterWrapper(string parameterName, string parameterValue);
