namespace Bravura.Game;

/// <summary>Keeps a sticker at the end of the words on which it lies, however long they are.</summary>
public class HeaderSticker : Component
{
    const float Gap = 40;

    protected override void LateUpdate()
    {
        var (place, words) = (Owner.Need<Rect>(), Owner.Parent!.Need<Label>());
        place.Position = place.Position with { X = MathF.Min(words.PreferredWidth, words.Rect.Size.X) / 2 + Gap };
    }
}
