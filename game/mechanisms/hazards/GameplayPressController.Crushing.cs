using static Bravura.Game.GameplayPressController.PressState;

namespace Bravura.Game;

// What the plate squeezes against something that cannot move is crushed. The third crush breaks the press.
public partial class GameplayPressController
{
    const float CrushingImpulse = 15, CrushingDamage = 100500;
    const float cameraShakeAmount = 4;

    // Shared by all presses, which use them one after the other
    static readonly ContactPoint[] contacts = new ContactPoint[20];
    static readonly List<Collider> pushed = [], involved = [];

    DamageSettingLevelItemMetadata damageSettings = new();
    int hitPoints = 3;

    void TestSquash()
    {
        pushed.Clear();
        int count = Plate.GetContacts(contacts);
        for (int i = 0; i < count; i++)
            if (!pushed.Contains(contacts[i].Other)) pushed.Add(contacts[i].Other);
        foreach (var collider in pushed)
            if (State != Broken && collider.IsAlive()) Push(collider);
    }

    void Push(Collider collider)
    {
        var victim = new Victim(collider.Owner);
        if (victim.Player is { } player)
        {
            if (!damageSettings.damagesPlayer || Mode == GameplayMode.RegularLevel) Reverse();
            else if (IsSqueezed(collider) && player.ProcessPitfall())
            {
                Effects.CreateExplosionEffect(player.TankBase.Position, 1, playSound: true, spawnDarkSmoke: true, explosionSoundVolume: 1);
                CountCrush();
            }
        }
        else if (victim.Enemy is { } enemy)
        {
            if (!damageSettings.damagesEnemies) Reverse();
            else if (enemy.HpPercentage > 0 && IsSqueezed(collider)) Crush(enemy);
        }
        else if (collider.Owner.GetAbove<DestructableObstacleController>() is { IsBroken: false } obstacle && IsSqueezed(collider))
            Crush(obstacle);
        else if (collider.Owner.Get<ControlledBombController>() is { } bomb && IsSqueezed(collider))
        {
            bomb.ForceExplosion(); // or it would be pressed into the wall
            CountCrush();
        }
    }

    bool IsSqueezed(Collider collider)
    {
        if (collider.Body is null or { Kind: BodyKind.Static }) return true; // a wall or a tower has nowhere to go

        involved.Clear();
        involved.Add(collider);
        float impulse = 0;
        int count = collider.GetContacts(contacts);
        for (int i = 0; i < count; i++)
        {
            impulse += contacts[i].NormalImpulse;
            if (!involved.Contains(contacts[i].Other)) involved.Add(contacts[i].Other);
        }
        if (impulse < CrushingImpulse || involved.Count < 3) return false;

        // A fast push drives the rod into its victim, which may also touch the base from the start: neither of them holds it against the plate
        foreach (var it in involved)
            if (it != Rod && (it != Base || State == Contracting) && IsImmovableObstacle(it)) return true;
        return false;
    }

    static bool IsImmovableObstacle(Collider collider) =>
        (LayerMasks.allObstacleTypesLayerMask & 1 << collider.Owner.Layer) != 0 && collider.Body is not { CanBePushed: true };

    /// <summary>A sleeping enemy has no collider: the press would not turn back, and the enemy would wake under the rod and be pressed into the wall.</summary>
    void WakeEnemiesAhead() => Gameplay.enemiesTracker.Wake(hull =>
        (hull - Owner.Position2D).Rotate(-Owner.Rotation) is var way
        && MathF.Abs(way.X) < GlobalCommons.GRID_SIZE && way.Y > 0 && way.Y < maxSize + GlobalCommons.GRID_SIZE);

    /// <summary>Pulls back from a tank that it may not hurt.</summary>
    void Reverse()
    {
        if (State == Contracting) return;
        State = Contracting;
        Play(Sounds.pressCancel);
        Blink(UpperLayer, 0.3f);
    }

    void Crush(IHurtable victim)
    {
        victim.ApplyDamage(CrushingDamage, DamageTypes.pressDamage);
        CountCrush();
    }

    void CountCrush()
    {
        Gameplay.cameraController.ShakeCamera(cameraShakeAmount);
        if (--hitPoints > 0) return;
        foreach (var part in (ReadOnlySpan<SceneObject>)[Owner, PressRodSprite.Owner, Plate.Owner])
            Effects.CreateExplosionEffect(part.Position, 1, playSound: false, spawnDarkSmoke: true, explosionSoundVolume: 1);
        Plate.Owner.Active = PressRodSprite.Owner.Active = false;
        (Rod.Size, Rod.Offset) = (new(rodScaleFactor * initialSize), default);
        State = Broken;
    }
}
