namespace Bravura.Game;

/// <summary>A numeral that slams onto the middle of the screen, trembles and shrinks away.</summary>
public class CountdownNumeralController : Component
{
    const float Stay = 0.5f, Leaving = 0.3f; // seconds

    public static void SpawnNumeral(int index) => Templates.CountdownNumeral.Open<CountdownNumeralController>().Initialize(index);

    void Initialize(int index)
    {
        Owner.Saying($"{index}").Appear(0.1f);
        Owner.Scale = 1.5f;
        Owner.ScaleTo(1, 0.2f).Ease(Ease.InCirc).Then(() =>
        {
            Owner.Need<Rect>().Shake(0.1f, strength: 15, vibrato: 15);
            Owner.Need<Group>().FadeTo(0, Leaving).Delay(Stay);
            Owner.ScaleTo(0.5f, Leaving).Delay(Stay).Then(Owner.Destroy);
        });
    }

    [Template("Templates/UI/CountdownNumeral")]
    static SceneObject Numeral() => new("CountdownNumeral")
    {
        new Rect("C", 0, 0, 240, 240), new Group { BlocksTaps = false }, new Picture("countdown-disc"), new CountdownNumeralController(),
        Looks.Text("Text", new("C", 0, 8, 200, 200), 130),
    };
}
