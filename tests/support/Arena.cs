using System.Numerics;
using Bravura.Protocol;

namespace Bravura.Tests;

/// <summary>
/// A running match on an open field of 18 by 18 cells, with a start in each corner. The first game is the master and has the flat look.
/// </summary>
public sealed class Arena : IDisposable
{
    public readonly Party Party;

    /// <param name="armor">Twice the hit points that each tank gets.</param>
    public Arena(int games, bool othersTilted = false, int armor = 200, params (int Column, int Row, char Item)[] things)
    {
        var rows = Enumerable.Range(0, 20).Select(row => (row is 0 or 19 ? new string('9', 20) : $"9{new string('0', 18)}9").ToCharArray()).ToArray();
        rows[2][2] = rows[2][17] = rows[17][2] = rows[17][17] = '4';
        foreach (var (column, row, item) in things) rows[19 - row][column] = item;
        Party = new(games, othersTilted: othersTilted);
        Party.Each(game =>
        {
            game.Boot();
            PlayerBalance.MultiplayerGameBalance = new() { Armor = armor };
        });
        Party.StartMatch([.. rows.Select(row => new string(row))]);
        Run(0.5f);
    }

    public static Vector2 Cell(float column, float row) => new Vector2(column, row) * GlobalCommons.GRID_SIZE;

    /// <summary>To be called inside a game: how that game shows the tank of the game with this index.</summary>
    public static RivalAvatar Rival(int index) => HullOf(index).Rival!;
    public static PlayersTankBaseController HullOf(int index) => Stage.All<PlayersTankBaseController>().Single(hull => hull.Driver!.Number == index + 1);

    public void Run(float seconds) => Party.Game.Run(seconds);

    /// <summary>Puts the tank of the first game at the first place, and so on, and runs until all games know.</summary>
    public void Place(params Vector2[] places)
    {
        foreach (var (index, place) in places.Index()) Party.Do(index, _ => (Player.TankBase.Position2D, Player.TankBase.Rotation) = (place, 0));
        Run(1);
    }

    public void Give(int index, WeaponTypes weapon) => Party.Do(index, _ =>
    {
        Gameplay.weaponsController.ProcessSkirmishWeaponPickup(weapon);
        Assert.True(Gameplay.weaponsController.SelectWeapon(weapon, playSound: false));
    });

    /// <summary>Holds the mouse button down towards that place; null releases it.</summary>
    public void Aim(int index, Vector2? at) =>
        Party.Do(index, _ => Controls.SetPointer(at is { } target ? Bot.PointerTowards(target) : Controls.Pointer, down: at != null));

    /// <summary>As if a bullet of one game had struck the tank of another.</summary>
    public void Hit(int shooter, int victim, float damage) =>
        Party.Do(shooter, _ => HullOf(victim).ApplyNetworkDamage(damage, DamageTypes.bulletDamage, WeaponTypes.machinegun));

    public void Raise(int index, byte code, To to, params object?[] content) => Party.Do(index, _ => Netplay.Raise(code, content, to, reliable: true));

    public float DamageOf(int index) => Party.Ask(index, _ => (1 - Player.HPPercentage) * Player.MaxHP);
    public Vector2 PlaceOf(int index) => Party.Ask(index, _ => Player.TankBase.Position2D);
    public int[] Scores(int index = 0) => Party.Ask(index, _ => Session!.ReadScore().ScoreRecords.Select(record => record.Score).ToArray());

    public void Dispose() => Party.Dispose();
}
