namespace Bravura.Game;

/// <summary>Asks before one copy of the game overwrites the other.</summary>
public class ICloudConfirmationController : Component
{
    public enum ConfirmationType { SaveConfirmation, LoadConfirmation }

    public void Initialize(ConfirmationType type, GamesCloudMenuController menu)
    {
        Owner.Write("HeaderText", type == ConfirmationType.SaveConfirmation ? Localized("CloudSaveConfirmation") : Localized("CloudLoadConfirmation"));
        Owner.Arm("NoButton", Owner.Destroy, Feel.Still, backKey: true);
        Owner.Arm("YesButton", () =>
        {
            if (menu.IsAlive()) menu.ProcessConfirmation(type);
            Owner.Destroy();
        }, Feel.Still);
    }

    [Template("Templates/UI/MainMenu/ICloudLoadConfirmation")]
    static SceneObject Confirmation() => new("ICloudLoadConfirmation")
    {
        new Rect("all"), new ICloudConfirmationController(),
        Looks.Dim(alpha: 0.8f),
        new SceneObject("Panel") { new Rect("C", 0, 0, 600, 260), Looks.Panel() },
        Looks.Image("Cloud", new("C", 0, 146, 154, 110), "cloud-big"),
        Looks.Text("HeaderText", new("C", 0, 6, 520, 140), 34),
        Looks.Button("NoButton", new("C", -112, -126, 180, 84), "violet", "cross", scale: 0.8f),
        Looks.Button("YesButton", new("C", 112, -126, 180, 84), "green", "check", scale: 0.8f),
    };
}
