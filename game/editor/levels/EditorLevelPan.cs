using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>Which part of a level was looked at last, from 0 to 1.</summary>
public readonly record struct EditorLevelPan(float x, float y)
{
    [JsonIgnore] public Vector2 Vector2Value => new(x, y);
}
