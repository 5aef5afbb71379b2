namespace Bravura.Game;

/// <summary>The last row of a list of levels, as long as more may come.</summary>
public class LevelsListLoadingItemController : Component
{
    const float DotTime = 0.2f; // seconds

    float lastTimeProcessedText = float.NegativeInfinity;
    int dotCount;

    protected override void Update()
    {
        if (Clock.PhysicsTime - lastTimeProcessedText <= DotTime) return;
        lastTimeProcessedText = Clock.PhysicsTime;
        dotCount = (dotCount + 1) % 4;
        Owner.Write("Text", LocalizedText.Join(Localized("LevelListLoadingItemText").Trim('…'), new string('.', dotCount)));
    }

    [Template("Templates/UI/CustomLevelLoad/LevelsListLoadingSign")]
    static SceneObject LoadingSign() => new("LevelsListLoadingSign")
    {
        new Rect("T", 0, 0, 505, 44), Looks.Slot(), new LevelsListLoadingItemController(),
        Looks.Spinner("SpinnerImage", new("C", -66, 0, 30, 30)),
        Looks.Text("Text", new("C/L", -42, 0, 260, 28), 19, weight: TextWeight.Bold, alignX: -1), // left-aligned: the words stay in place as the dots change
    };
}
