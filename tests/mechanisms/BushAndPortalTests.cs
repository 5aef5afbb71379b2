using System.Numerics;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class BushAndPortalTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static SceneObject Hull => Player.TankBase;
    static Vector2 Cell(float column, float row) => new Vector2(column, row) * GRID_SIZE;

    /// <summary>With the bushes of these rows, but without those that the game adds by itself.</summary>
    void Start(params string[] rows)
    {
        game.StartLevel(rows);
        Gameplay.isRaining = false;
        foreach (var bush in Gameplay.enemiesTracker.AllBushes.ToArray())
            if (rows[^(int)MathF.Round(bush.Owner.Position.Y / GRID_SIZE + 1)][(int)MathF.Round(bush.Owner.Position.X / GRID_SIZE)] != 'I')
                bush.DestroyBush(fromFire: false);
    }

    [Fact]
    public void Fire_runs_along_a_row_of_bushes_and_over_no_corner()
    {
        Start("99999999", "94000I09", "90IIII09", "90000009", "9IIIII09", "99999999");
        Gameplay.enemiesTracker.AllBushes.Find(bush => Vector2.Distance(bush.Owner.Position2D, Cell(2, 3)) < 0.1f)!.DestroyBush(fromFire: true);
        game.Run(0.3f);
        Assert.Equal(9, Gameplay.enemiesTracker.AllBushes.Count);
        game.Run(4);
        Assert.All(Gameplay.enemiesTracker.AllBushes, bush => Assert.Equal(GRID_SIZE, bush.Owner.Position.Y, 0.01f));
        Assert.Equal(5, Gameplay.enemiesTracker.AllBushes.Count);
    }

    [Fact]
    public void Bushes_hide_a_tank_that_stands_still_and_is_covered_by_all_of_them_together()
    {
        Start("99999999", "940000I9", "9000II09", "90000009", "99999999");
        Hull.Position2D = Cell(4.5f, 2); // between two
        game.Run(0.6f);
        Assert.False(BushController.PlayerHidden);
        game.Run(0.5f);
        Assert.True(BushController.PlayerHidden);
        BushController.ResetHiddenTimestamp(); // as a shot does
        game.Run(0.3f);
        Assert.False(BushController.PlayerHidden);
        game.Run(0.8f);
        Assert.True(BushController.PlayerHidden);
        Hull.Position2D = Cell(5.5f, 2); // half out
        game.Run(0.3f);
        Assert.False(BushController.PlayerHidden);
    }

    [Fact]
    public void A_portal_carries_the_tank_once_and_back_when_it_returns_and_enemies_too()
    {
        Start("999999999999", "94À000000À09", "900000000009", "999999999999");
        game.AfterFrame = Workshop.CheckTurret;
        Hull.Position2D = Cell(2.6f, 2);
        game.RunUntil(() => Vector2.Distance(Hull.Position2D, Cell(9, 2)) < 0.1f, atMost: 5);
        game.Run(2);
        Assert.True(Vector2.Distance(Hull.Position2D, Cell(9, 2)) < 0.1f, "It stays where it arrived");
        Hull.Position2D = Cell(7.5f, 2);
        game.Run(0.2f);
        Hull.Position2D = Cell(9.5f, 2);
        game.RunUntil(() => Vector2.Distance(Hull.Position2D, Cell(2, 2)) < 0.1f, atMost: 5);

        Hull.Position2D = Cell(5, 1);
        var enemy = new Workshop(game).Enemy(9.4f, 2);
        game.RunUntil(() => Vector2.Distance(enemy.TankBase.Position2D, Cell(2, 2)) < 0.1f, atMost: 5);
    }
}
