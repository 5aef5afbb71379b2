namespace Bravura.Game;

/// <summary>One, two, three dots and none in a label, while a request is under way.</summary>
sealed class WaitingDots
{
    const int FramesPerStep = 8;

    readonly Label label;
    int frames;

    public WaitingDots(Label label) => (this.label, label.Text) = (label, ".");

    /// <summary>Once a frame.</summary>
    public void Step()
    {
        if (++frames % FramesPerStep == 0) label.Text = new('.', (label.Text.Length + 1) % 4);
    }
}
