namespace Bravura.Game;

/// <summary>The field on which "./play --bench" measures: as much as the largest level ever holds, all of it busy.</summary>
static class BenchField
{
    const int Side = 40;       // cells
    const int Walls = 700, Tanks = 60, Shells = 150, Particles = 1500;
    const float Cell = GlobalCommons.GRID_SIZE;

    [Scene("BenchField")]
    static IEnumerable<SceneObject> Build()
    {
        yield return new("Camera", x: Side * Cell / 2, y: Side * Cell / 2) { new Camera() };

        var cells = new List<(int X, int Y)>();
        for (int y = 0; y < Side; y++)
            for (int x = 0; x < Side; x++)
            {
                cells.Add((x, y));
                yield return new("Floor", x: x * Cell, y: y * Cell)
                {
                    new SpriteRenderer($"floor-summer-{1 + (x * 7 + y * 3) % 9}") { Layer = SortingLayers.Floor },
                };
            }
        cells.Sort((a, b) => Edge(b).CompareTo(Edge(a))); // the border first, then anywhere
        int border = cells.FindIndex(cell => !Edge(cell));
        var inside = cells[border..];
        Dice.Shuffle(inside);

        for (int i = 0; i < Walls; i++)
        {
            var (x, y) = i < border ? cells[i] : inside[i - border];
            yield return new("Wall", layer: "Obstacles", x: x * Cell, y: y * Cell)
            {
                new BoxCollider(Cell), new SpriteRenderer("wall-steel") { Layer = SortingLayers.Walls, Shadow = 12 },
            };
        }
        inside.RemoveRange(0, Walls - border);
        for (int i = 0; i < Tanks; i++)
            yield return new("Tank", layer: "EnemyTankBase", x: inside[i].X * Cell, y: inside[i].Y * Cell)
            {
                new Body { Drag = 5, Freeze = Freeze.Rotation }, new BoxCollider(0.8f), new Wanderer { Force = 12 },
                new SpriteRenderer("enemy-hull-machinegun") { Layer = SortingLayers.Tanks, Shadow = 14, Side = 5 },
                new SceneObject("Turret") { new SpriteRenderer("enemy-turret-machinegun") { Layer = SortingLayers.Tanks, Order = 1, Shadow = 8, Side = 4 } },
            };
        for (int i = 0; i < Shells; i++)
        {
            var (x, y) = inside[Tanks + i];
            yield return new("Shell", layer: "PlayerBullets", x: x * Cell, y: y * Cell)
            {
                new Body { Continuous = true, Mass = 0.01f }, new CircleCollider(0.08f) { Bounce = 1, Friction = 0 }, new Wanderer { Force = 0.05f },
                new SpriteRenderer("bullet") { Layer = SortingLayers.Bullets },
            };
        }
        for (int i = 0; i < 10; i++)
            yield return new("Smoke", x: (Side / 2 - 5 + i) * Cell, y: Side / 2 * Cell)
            {
                new ParticleSystem("smoke-puff")
                {
                    Layer = SortingLayers.Effects, Rate = Particles / 10, Life = 1, Speed = (1, 4),
                    Size = (0.1f, 0.3f), Loop = true, PlayAtOnce = true, AlphaOverLife = [1, 0],
                },
            };
    }

    static bool Edge((int X, int Y) cell) => cell.X is 0 or Side - 1 || cell.Y is 0 or Side - 1;

    /// <summary>Pushes its body about, always somewhere else.</summary>
    sealed class Wanderer : Component
    {
        public required float Force;
        Body body = null!;
        Vector2 way;
        int steps;

        protected override void Created() => body = Owner.Need<Body>();

        protected override void PhysicsUpdate()
        {
            if (steps-- <= 0) (way, steps) = (Angles.Direction(Dice.Range(0f, 360f)), Dice.Range(20, 100));
            body.AddForce(way * Force);
        }
    }
}
