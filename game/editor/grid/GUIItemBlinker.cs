namespace Bravura.Game;

/// <summary>Lets the picture of its object pulse between grey and white.</summary>
public class GUIItemBlinker : Component
{
    const float BlinkSpeed = 0.3f; // seconds, each way
    static readonly Color blinkColor = new(162 / 255f, 162 / 255f, 162 / 255f);

    Picture Image => Owner.Need<Picture>();

    protected override void Created() => Image.TintTo(blinkColor, BlinkSpeed).Loop(-1, yoyo: true);

    public void DestroyBlinker()
    {
        Tween.KillAll(Image);
        Image.Tint = Color.White;
        Remove();
    }
}
