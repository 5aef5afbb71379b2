namespace Bravura.Game;

/// <summary>Scraps of paper that never stop falling. They take no taps.</summary>
public class Confetti : Component
{
    static readonly string[] colors = ["#ffd548", "#ff5d73", "#1fc9c9", "#5ecb3e", "#fff6e0", "#ffa02e"];
    readonly List<(Rect Place, float Speed)> scraps = [];

    protected override void Started()
    {
        for (int i = 0; i < 90; i++)
        {
            var place = new Rect("C", Dice.Range(-700f, 700f), Dice.Range(-320f, 320f), 14, 16);
            var paper = new Picture($"particle-confetti-{i % 3 + 1}") { Tint = Color.Parse(Dice.Pick(colors)), TakesTaps = false };
            Owner.Add(new SceneObject("Scrap", rotation: Dice.Range(0f, 360f)) { place, paper });
            scraps.Add((place, Dice.Range(50f, 110f)));
        }
    }

    protected override void Update()
    {
        foreach (var (place, speed) in scraps)
        {
            var at = place.Position + new Vector2(MathF.Sin(place.Position.Y / 40 + speed) * 30, -speed) * Clock.Delta;
            place.Position = at.Y < -320 ? at with { Y = 320 } : at;
            place.Owner.LocalRotation += (speed - 80) * 8 * Clock.Delta;
        }
    }
}
