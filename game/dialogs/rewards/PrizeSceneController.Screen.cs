namespace Bravura.Game;

// What it looks like
public partial class PrizeSceneController
{
    const float FloorHeight = 56, UnitsPerWorld = 60; // canvas units: the height of the floor, and the length of one unit of the world
    const float BoxSize = 190 / UnitsPerWorld;

    [Scene(Scenes.SCENECODE_PRIZE)]
    static SceneObject[] PrizeScene()
    {
        var body = new Body { Mass = 2.2f, AngularDrag = 0.5f };
        var picture = new SpriteRenderer("prize-box-1") { Size = new(BoxSize), Layer = SortingLayers.Tanks };
        var shadow = new SpriteRenderer
        {
            Size = new(BoxSize), Layer = SortingLayers.Tanks, Order = -1, Silhouette = true, Tint = Color.Ink.WithAlpha(0.3f),
        };
        var prize = new PrizeController { Body = body, Picture = picture, Shadow = shadow };
        var hand = new Picture("icon-tap") { Alpha = 0, TakesTaps = false };
        var scene = new PrizeSceneController
        {
            Prize = prize,
            Hand = hand,
            LeftWall = new("LeftWall", x: -100) { new BoxCollider(2 * BoundsDistance, 200) { Bounce = 0.5f, Friction = 0 } },
            RightWall = new("RightWall", x: 100) { new BoxCollider(2 * BoundsDistance, 200) { Bounce = 0.5f, Friction = 0 } },
            FloorGO = new(Floor, y: -100) { new BoxCollider(200, 2 * (BoundsDistance + FloorHeight / UnitsPerWorld)) { Friction = 0.6f } },
            CountdownText = Looks.Text("CountdownText", new("C", 0, 100, 660, 110), 100).Need<Label>(),
            BravuraText = Looks.Text("BravuraText", new("C", 0, 196, 660, 70), 60, color: Looks.Gold).Need<Label>(),
            RewardedAdButton = AdButton(),
        };
        return
        [
            new("Main Camera") { new Camera() },
            scene.LeftWall, scene.RightWall, scene.FloorGO,
            new("PrizeShadow") { shadow },
            new("Prize", y: PrizeController.Start.Y)
            {
                body, new BoxCollider(2.9f, 2.6f) { Offset = new(0, -0.18f), Bounce = 0.2f, Friction = 0.6f }, picture, prize,
            },
            FallingWorld.Backdrop(scene).With(
                new SceneObject("Floor")
                {
                    new Rect("bottom", 0, 0, 0, FloorHeight), new Picture("stall-wood") { Fit = SpriteFit.Tiled, BorderScale = 0.8f },
                    new SceneObject("Edge") { new Rect("top", 0, 0, 0, 5), new Picture { Tint = Color.Ink } },
                },
                new SceneObject("Hand", rotation: 55) { new Rect("B", 140, 130, 84, 84), hand },
                scene.CountdownText.Owner, scene.BravuraText.Owner, ResultsBlock(scene.RewardedAdButton)),
        ];
    }

    static SceneObject ResultsBlock(SceneObject adButton)
    {
        var backButton = Looks.Button("BackButton", new("C", 0, -182, 230, 80), "green", words: "ContinueButton", size: 30, scale: 0.8f);
        backButton.Active = false;
        return new("ResultsBlock", active: false)
        {
            new Rect("C", 0, 40, 500, 200), new Group(), Looks.Panel(),
            Looks.Ribbon("Ribbon", new("T", 0, -6, 440, 84)),
            Looks.Text("ResultsBravuraText", new("T", 0, -2, 330, 40), 40),
            Looks.Image("Coin", new("C", -104, 12, 72, 78), "coin"),
            Looks.Text("ProfitText", new("C/L", -54, 10, 240, 72), 68, color: Looks.Gold, alignX: -1),
            adButton,
            backButton,
        };
    }

    static SceneObject AdButton()
    {
        var inner = new SceneObject("InnerItemsHolder")
        {
            new Rect("all"),
            Looks.Image("AdIcon", new("C", -132, 4, 60, 60), "icon-film"),
            Looks.Text("x3Text", new("C", -58, 4, 80, 50), 52, color: Looks.Gold),
            Looks.Text("RewardedAdText", new("C", 74, 4, 170, 50), 23),
        };
        var spinner = Looks.Spinner("SpinnerImage", new("C", 0, 4, 60, 60));
        return new("RewardedAdButton", active: false)
        {
            new Rect("C", 0, -84, 360, 92), new Group(), Looks.ButtonFace("orange", 0.8f), new Button(),
            new AdReadySign { Ready = inner, Waiting = spinner }, inner, spinner, FlareSliderEffectController.New(),
        };
    }
}
