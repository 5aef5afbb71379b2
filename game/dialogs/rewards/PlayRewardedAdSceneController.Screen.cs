namespace Bravura.Game;

// What it looks like. All that comes after the ad waits inactive.
public partial class PlayRewardedAdSceneController
{
    [Scene(Scenes.SCENECODE_PLAYREWAD)]
    static SceneObject[] RewardScene() =>
    [
        new("Main Camera") { new Camera() },
        FallingWorld.Backdrop(new PlayRewardedAdSceneController()).With(
            new SceneObject("Boxes", active: false) { new Rect("all"), Stand(-250), Stand(0), Stand(250), Box(1, -250), Box(2, 0), Box(3, 250) },
            new SceneObject("Heap", active: false)
            {
                new Rect("all"), new Group(), Stand(0), Looks.Image("Coins", new("C", 0, -70, 230, 162), "coins-4"),
            },
            Looks.Dim("CoverImage", alpha: 1),
            Looks.Text("AdResultDebugText", new("T", 0, -88, 760, 110), 50),
            Later(Looks.Image("ProfintUnderlyingImage", new("C", 0, 96, 340, 88), "ui-profit")),
            Later(Looks.Text("ProfitText", new("C", 34, 96, 220, 60), 58, color: Looks.Gold)),
            Later(Looks.Button("BackButton", new("B", 0, 46, 250, 76), "green", words: "ContinueButton", size: 32, scale: 0.8f))),
    ];

    static SceneObject Stand(float x) => Looks.Image("Stand", new("C", x, -132, 220, 154), "garage-stage");
    static SceneObject Box(int number, float x) => Looks.PictureButton($"Prize{number}Button", new("C", x, -42, 190, 190), "prize-box-1");

    static SceneObject Later(SceneObject widget)
    {
        widget.Active = false;
        return widget;
    }

    [Template("Templates/UI/x1Image", "prize-x1", 140, 112)]
    [Template("Templates/UI/x2Image", "prize-x2", 176, 141)]
    static SceneObject Factor(string picture, int width, int height) => Looks.Image(picture, new("C", 0, 0, width, height), picture);
}
