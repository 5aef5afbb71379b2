namespace Bravura.Engine;

/// <summary>How one model is shown in one frame. Rows are those of the <see cref="ToneSheet"/>.</summary>
readonly record struct Coat(int MainRow, int TrimRow, float Flash, float Alpha, int Frame, Sprite? Face, bool Shadow);
