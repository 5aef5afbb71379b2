namespace Bravura.Game;

/// <summary>A scene that shows everything the engine can draw: "./play --scene Showcase".</summary>
static class Showcase
{
    [Scene("Showcase")]
    static IEnumerable<SceneObject> Build()
    {
        yield return new("Camera") { new Camera { OrthoSize = 5 } };
        yield return Ground();
        yield return Walls();
        yield return Row("Paints", 3.3f, "player-hull-1/player", "player-hull-1/#2E9BFF",
            "enemy-hull-machinegun/minigun", "spawner/shotgun", "spawner/laser", "crate-bonus", "barrel-exploding", "coin", "pickup-health");
        yield return Tank("Green", -6.5f, 1.2f, 20, "player-hull-1/player", "player-turret-machinegun/player", Color.Parse("#6DE400"));
        yield return Tank("Violet", -4.8f, 1.2f, 75, "player-hull-2/player", "player-turret-cannon/player", Color.Parse("#b46cff"));
        yield return Tank("Enemy", -3.1f, 1.2f, -35, "enemy-hull-machinegun", "enemy-turret-machinegun", Color.White);
        yield return Tank("Laser", -1.4f, 1.2f, 140, "enemy-hull-laser", "enemy-turret-laser", Color.White);
        yield return Hit();
        yield return Beam();
        yield return Cone();
        yield return new("Fire", x: 1.9f, y: 1.2f) { Fire() };
        yield return new("Fountain", x: 3.9f, y: 0.6f) { Fountain() };
        yield return new("Smoke", x: 5.9f, y: 0.6f) { Smoke() };
        yield return Buttons();
        foreach (var it in Bumpers()) yield return it;
        yield return Widgets();
        yield return new("Wave") { new Shocks() };
    }

    static SceneObject Ground()
    {
        var ground = new SceneObject("Ground");
        for (int y = -5; y <= 5; y++)
            for (int x = -10; x <= 10; x++)
                ground.Add(new SceneObject("Tile", x: x * GlobalCommons.GRID_SIZE, y: y * GlobalCommons.GRID_SIZE)
                {
                    new SpriteRenderer($"floor-summer-{1 + (x * 7 + y * 3 + 700) % 9}") { Layer = SortingLayers.Floor },
                });
        return ground;
    }

    static SceneObject Walls()
    {
        var walls = new SceneObject("Walls");
        for (int x = -8; x <= 8; x++)
            walls.Add(new SceneObject("Wall", x: x * GlobalCommons.GRID_SIZE, y: 4.9f)
            {
                new SpriteRenderer(x % 3 == 0 ? "wall-steel-2" : "wall-steel") { Layer = SortingLayers.Walls, Shadow = 12 },
            });
        return walls;
    }

    static SceneObject Row(string name, float y, params string[] pictures)
    {
        var row = new SceneObject(name, x: 0, y: y);
        for (int i = 0; i < pictures.Length; i++)
            row.Add(new SceneObject(pictures[i], x: -6.5f + i * 1.6f, y: 0)
            {
                new SpriteRenderer(pictures[i]) { Shadow = 8, Tint = pictures[i].EndsWith("/player") ? Color.Parse("#6DE400") : Color.White },
            });
        return row;
    }

    static SceneObject Tank(string name, float x, float y, float rotation, string hull, string turret, Color paint) => new(name, x: x, y: y, rotation: rotation)
    {
        new SpriteRenderer(hull) { Layer = SortingLayers.Tanks, Tint = paint, Shadow = 14, Side = 5 },
        new SceneObject("Turret", rotation: 25)
        {
            new SpriteRenderer(turret) { Layer = SortingLayers.Tanks, Order = 1, Tint = paint, Shadow = 8, Side = 4 },
        },
    };

    /// <summary>White as when hit, half seen, and as a shadow.</summary>
    static SceneObject Hit() => new("Hit", x: -6.5f, y: -0.9f)
    {
        new SceneObject("White") { new SpriteRenderer("enemy-hull-machinegun") { Flash = true } },
        new SceneObject("Half", x: 1.7f, y: 0) { new SpriteRenderer("enemy-hull-machinegun") { Alpha = 0.5f } },
        new SceneObject("Shadow", x: 3.4f, y: 0) { new SpriteRenderer("enemy-hull-machinegun") { Silhouette = true, Tint = Color.Ink.WithAlpha(0.5f) } },
        new SceneObject("Light", x: 5.1f, y: 0) { new SpriteRenderer("flash-explosion") { Additive = true } },
    };

    static SceneObject Beam()
    {
        var line = new LineRenderer { Sprite = Sprite.Need("ui-tracks"), StartWidth = 0.4f, EndWidth = 0.4f };
        line.Points.AddRange([new(-7, -2.2f, 0), new(-4, -2.2f, 0), new(-3, -3.2f, 0), new(-1, -2.4f, 0)]);
        var glow = new LineRenderer
        {
            StartWidth = 0.1f, EndWidth = 0.5f, StartTint = Color.Parse("#1fc9c9"), EndTint = Color.Parse("#1fc9c900"),
            Additive = true, Order = 1,
        };
        glow.Points.AddRange([new(-7, -3.2f, 0), new(-4, -3.4f, 0)]);
        return new("Beams") { line, glow, new Scroller { Line = line } };
    }

    sealed class Scroller : Component
    {
        public required LineRenderer Line;
        protected override void Update() => Line.Scroll += Clock.Delta;
    }

    /// <summary>A cone of light that fades towards its far side.</summary>
    static SceneObject Cone()
    {
        var cone = new MeshRenderer { Order = 2 };
        cone.Mesh.Points.Add(default);
        cone.Mesh.Colors.Add(Color.Parse("#ffd548b0"));
        for (int i = 0; i <= 12; i++)
        {
            cone.Mesh.Points.Add((Angles.Direction(60 + i * 5) * 2.2f).AtZ(0));
            cone.Mesh.Colors.Add(Color.Parse("#ffd54800"));
            if (i > 0) cone.Mesh.Triangles.AddRange([0, i, i + 1]);
        }
        return new("Cone", x: 0.3f, y: -1.6f) { cone };
    }

    static ParticleSystem Fire() => new("flash-explosion")
    {
        Layer = SortingLayers.Effects, Rate = 8, Loop = true, PlayAtOnce = true, Life = (0.4f, 0.7f), Speed = (0.1f, 0.5f), Size = (0.8f, 1.4f),
        Rotation = (0, 360), SizeOverLife = [0.3f, 1, 0.9f, 0], Radius = 0.2f,
    };

    static ParticleSystem Fountain() => new("coin")
    {
        Layer = SortingLayers.Effects, Rate = 25, Loop = true, PlayAtOnce = true, Life = 1.4f, Speed = (3, 4.2f), Size = 0.35f, Angle = 22,
        Gravity = new(0, -6), Spin = (-200, 200), AlphaOverLife = [1, 1, 1, 0],
    };

    static ParticleSystem Smoke() => new("smoke-puff")
    {
        Layer = SortingLayers.Effects, Rate = 10, Loop = true, PlayAtOnce = true, Life = (1, 1.6f), Speed = (0.5f, 1), Size = (0.5f, 0.9f), Angle = 15,
        Spin = (-60, 60), SizeOverLife = [0.4f, 1, 1.3f], AlphaOverLife = [0, 0.9f, 0.5f, 0],
    };

    static SceneObject Buttons()
    {
        string[] pictures =
        [
            "ui-button-round/red + weapon-mines@1.2", "ui-button-round/violet + icon-pause",
            "ui-button-round/green + icon-play", "ui-button-round/gold + coins-bank@1.2",
        ];
        var row = new SceneObject("Buttons", x: 1.4f, y: -2.6f);
        for (int i = 0; i < pictures.Length; i++)
            row.Add(new SceneObject(pictures[i], x: i * 1.2f, y: 0) { new SpriteRenderer(pictures[i]) { Order = 3 } });
        row.Add(new SceneObject("Panel", x: 1.8f, y: -1.4f) { new SpriteRenderer("ui-panel") { Fit = SpriteFit.Sliced, Size = new(5, 1), Order = 2 } });
        return row;
    }

    /// <summary>Two tokens that knock each other about between walls.</summary>
    static IEnumerable<SceneObject> Bumpers()
    {
        for (int i = 0; i < 4; i++)
        {
            var side = Angles.Direction(i * 90) * 1.3f;
            yield return new("Wall", layer: "Obstacles", x: 7 + side.X, y: -1.5f + side.Y, rotation: i * 90)
            {
                new BoxCollider(0.2f, 2.8f), new SpriteRenderer("ui-bar-slot") { Fit = SpriteFit.Sliced, Border = 14, Size = new(0.2f, 2.8f) },
            };
        }
        foreach (var (picture, x) in new[] { ("pickup-health", 6.5f), ("pickup-ammo-shotgun", 7.5f) })
            yield return new(picture, layer: "EnemyTankBase", x: x, y: -1.2f)
            {
                new Body(), new CircleCollider(0.3f) { Bounce = 1, Friction = 0 }, new SpriteRenderer(picture) { Shadow = 8 },
                new Kick { Speed = new(x - 6.7f, 2) },
            };
    }

    sealed class Kick : Component
    {
        public required Vector2 Speed;
        protected override void Started() => Owner.Need<Body>().Velocity = Speed;
    }

    /// <summary>A button that beats, with text; a tap on it turns it once.</summary>
    static SceneObject Widgets()
    {
        var button = new SceneObject("Button")
        {
            new Rect("BL", 420, 46, 200, 70), new Picture("ui-button-level/green") { Fit = SpriteFit.Sliced, Border = 36, BorderScale = 0.8f },
            new SceneObject("Text") { new Rect("all"), new Label("Bravura!", 32) },
        };
        button.Add(new Button(() => button.PunchRotation(20, 0.5f)));
        button.Add(new Beat());
        return new("Canvas") { new Canvas(), button };
    }

    sealed class Beat : Component
    {
        protected override void Started() => Owner.ScaleTo(1.1f, 0.5f).Loop(-1, yoyo: true);
    }

    /// <summary>A shock wave now and then.</summary>
    sealed class Shocks : Component
    {
        protected override void Update()
        {
            float time = Clock.SceneTime % 3;
            ScreenWave.Center = new(0.65f, 0.6f);
            ScreenWave.Radius = time * 0.25f;
            ScreenWave.Amplitude = Math.Max(0, 0.05f - time * 0.0833f);
        }
    }
}
