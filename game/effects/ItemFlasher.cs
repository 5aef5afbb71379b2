namespace Bravura.Game;

/// <summary>Times the flashes of one thing, in frames. Its owner calls <see cref="Update"/> every frame.</summary>
public class ItemFlasher(FlashableItem item)
{
    const int SelectionPause = 3; // frames between the two flashes

    readonly List<int> FlashFrames = []; // numbers of the frames in which it is white, in any order

    public bool ItemFlashed { get; private set; }
    public bool IsFlashing() => ItemFlashed;

    /// <summary>One flash when hit; two when the player picked it as a target.</summary>
    public void Flash(bool fromSelection)
    {
        if (fromSelection) FlashFrames.Clear();
        for (int frame = 1; frame <= GlobalCommons.FlashFrameCount; frame++)
        {
            FlashFrames.Add(Clock.FrameNumber + frame);
            if (fromSelection) FlashFrames.Add(Clock.FrameNumber + GlobalCommons.FlashFrameCount + SelectionPause + frame);
        }
    }

    public void SelectionFlash() => Flash(fromSelection: true);

    public void Update()
    {
        bool flashed = false;
        for (int i = FlashFrames.Count - 1; i >= 0; i--)
        {
            flashed |= FlashFrames[i] == Clock.FrameNumber;
            if (FlashFrames[i] <= Clock.FrameNumber) FlashFrames.RemoveAt(i);
        }
        if (flashed == ItemFlashed) return;
        ItemFlashed = flashed;
        if (flashed) item.FlashItem();
        else item.UnflashItem();
    }
}
