using Bravura.Protocol;
using static Bravura.Game.DamageTypes;
using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Game;

// In a match every game has the hulls of all players. Who shoots decides what is hit; who is hit decides what that does to him.
public partial class PlayersTankBaseController : IStreamed
{
    const string DamageCall = "ApplyNetworkDamageInternal";
    const float OwnTankInBushes = 0.25f; // of its height
    const long HighPingShownFor = 2000;  // ms

    DamageQueue? QueuedDamageData;
    SpriteRenderer? DoubleDamageIndicatorSR;
    long LastTimeAssignedHighPing;

    /// <summary>Whose it is; nobody's outside matches.</summary>
    public RoomPlayer? Driver { get; private set; }
    /// <summary>How it is shown, if it is another player's.</summary>
    public RivalAvatar? Rival { get; private set; }
    public bool IsNetworkPlayer => ptc == null;
    public bool MustDisplayHighPingIndicator => Netplay.Now - LastTimeAssignedHighPing < HighPingShownFor;

    [Template("Templates/Gameplay/DoubleDamageIndicator")]
    static SceneObject DoubleDamageIndicator() => new("DoubleDamageIndicator")
    {
        new SpriteRenderer("double-damage-mark") { Layer = SortingLayers.TankMovePointer, Order = 1, Enabled = false },
    };

    void EnterMatch(NetView view)
    {
        Driver = view.Player;
        if (Driver == null || Session == null) // it belongs to the room itself, which drives no tank
        {
            Owner.Destroy();
            return;
        }
        DoubleDamageIndicatorSR = Templates.DoubleDamageIndicator.Spawn().Need<SpriteRenderer>();
        if (!IsNetworkPlayer)
        {
            view.On(DamageCall, ApplyNetworkDamageInternal);
            Gameplay.weaponsController.PublishSelection();
            return;
        }
        Owner.Layer = PhysicsLayers.NetworkTankBase.LayerId;
        Owner.Need<Body>().Kind = BodyKind.Kinematic; // nothing here may push it from where its driver has it
        QueuedDamageData = new(view, DamageCall);
        Rival = Owner.Add(new RivalAvatar(Driver));
        Gameplay.MultiplayerPlayersTracker!.TrackNetworkEnemy(this);
    }

    protected override void Update()
    {
        if (Driver == null) return;
        if (QueuedDamageData?.SendIfDue() == true) Session!.UpdateLastDamageRPCSendAttemptTimestamp();
        light?.Enabled = Rival is not ({ IsInvisible: true } or { IsInBushes: true }); // it would give him away
        if (ptc == null) return;
        if (TiltedLook) BushController.Squash(ptc.Owner, BushController.CheckEntityHidden(Owner.Position) ? OwnTankInBushes : 1);
        bool doubled = Gameplay.levelStateController.doubleDamageActive;
        if (Driver[PlayerPropsKey_DoubleDamageActive] as bool? != doubled) Session!.SetLocalPlayerProperty(PlayerPropsKey_DoubleDamageActive, doubled);
    }

    protected override void LateUpdate()
    {
        if (DoubleDamageIndicatorSR is not { } mark) return;
        mark.Enabled = Driver![PlayerPropsKey_DoubleDamageActive] is true;
        if (mark.Enabled) (mark.Owner.Position, mark.Owner.Rotation) = (Owner.Position, Clock.Time * -90);
    }

    protected override void Destroyed()
    {
        DoubleDamageIndicatorSR?.Owner.Destroy();
        if (Driver == null || ptc == null || !MatchObjects.SceneIsReady) return; // else the room has gone and the scene lives on: hide the turret too
        ptc.TankTurret.Active = false;
    }

    // --- its state ---

    public void Write(PacketWriter state) => state.Float(ptc!.TankTurret.Rotation).Float(ptc.HPPercentage).Bool(Session!.IsHighPing);

    public void Read(PacketReader state, long sentAt)
    {
        if (Rival == null) return;
        Rival.TurnTurretTo(state.Float() % 360);
        float health = Math.Clamp(state.Float(), 0, 1);
        if (health == Rival.HPPercentage || Session!.Limits.MayShow(Driver!)) Rival.ShowHealth(health); // else the next state tells it again
        if (state.Bool()) LastTimeAssignedHighPing = Netplay.Now;
    }

    // --- damage ---

    public void SetMaxTurretShiftFactor() => Rival?.SetMaxTurretShiftFactor();

    /// <summary>Something in this game has hit another player's tank. Without an answer from the room for too long, it does no harm.</summary>
    public void ApplyNetworkDamage(float damageAmount, DamageTypes damageType, WeaponTypes weaponType)
    {
        if (Session!.IsDamageOverHarmlessPingThreshold) return;
        if (Rival is { HPPercentage: <= 0 }) return; // by the time a hit on his wreck arrives, he may live again somewhere else
        if (Gameplay.levelStateController.doubleDamageActive && weaponType != WeaponTypes.suicide) damageAmount *= 2;
        QueuedDamageData?.Add(damageAmount, (short)damageType, (short)weaponType);
    }

    /// <summary>Hits on the own tank, each as amount, kind and weapon. If one of them cannot be a weapon's, none counts.</summary>
    void ApplyNetworkDamageInternal(object?[] arguments, RoomPlayer sender)
    {
        if (arguments is not [object?[] values]) return;
        var hits = new List<(float Amount, DamageTypes Kind, short Weapon)>();
        foreach (var hit in values.Chunk(3).Where(hit => hit.Length == 3))
        {
            if (hit is not [float amount, short kind, short weapon] || !MatchObjects.IsDamage(amount) || !Enum.IsDefined((WeaponTypes)weapon)
                || (DamageTypes)kind is not (bulletDamage or explosionDamage or railgunDamage or laserDamage or shockDamage)) return;
            hits.Add((amount, (DamageTypes)kind, weapon));
        }
        foreach (var (amount, kind, weapon) in hits)
            if (ptc!.ApplyDamageAndCheckDead(amount, kind)) Session!.RaisePlayerKilledEvent(sender.UserId, Netplay.Me.UserId, weapon);
    }
}
