using Bravura.Protocol;
using static Bravura.Game.BulletPathIndicatorController;
using static Bravura.Game.GlobalBalance;
using static Bravura.Game.SoundManager;

namespace Bravura.Game;

// The events of the battle. Shots, blasts and sounds are only for show in the other games, and may get lost. Respawns and dropped weapons
// go by way of the master.
public partial class NetplayMultiplayerController
{
    const int MostTracers = 128;    // in one event
    const float LargestBlast = 2.5f; // radius
    const float StrongestShot = 1;   // impulse of a cannonball
    const float HitsLinger = 0.5f;   // seconds after a hit in view within which its sound is still played

    static readonly TimeSpan RespawnRequestInterval = TimeSpan.FromSeconds(1);

    public readonly List<Vector3> SpawnPoints = [];
    public PlayersRespawner PlayersRespawner => field ??= new(this);

    readonly List<object?[]> QueuedBulletEvents = [];
    readonly Allowance droppedWeapons = new(count: 2, perSecond: 0.5f), respawnRequests = new(count: 3, perSecond: 2);
    TimeSpan LastTimeSentData = Clock.Elapsed, LastTimeRequestedRespawn = Clock.Elapsed - RespawnRequestInterval;

    public void AddSpawnPoint(Vector3 pt) => SpawnPoints.Add(pt);
    public void ClearSpawnPoints() => SpawnPoints.Clear();

    /// <summary>In each frame, also in the lobby.</summary>
    void UpdateBattle() => ProcessBulletPathsQueue();

    /// <summary>In each frame of the master, once the level stands.</summary>
    void RunMastersBattle()
    {
        MultiplayerSpecificItemSpawnerController.SpawnedThisFrame = false;
        PlayersRespawner.Update();
    }

    /// <summary>This game has become master. The last one may have gone before he had set everything up.</summary>
    void TakeOverBattle()
    {
        if (!GameStarted) return;
        if (GetRoomProperty(RoomPropsKey_Score) == null) WriteFirstScore();
        AddMissedKills();
        RoomBuilder.MakeWhatIsMissing();
        foreach (var spawner in Stage.All<MultiplayerSpecificItemSpawnerController>()) spawner.ProcessMasterClientSwitch();
        if (!MatchObjects.SceneIsReady) return;
        foreach (var obstacle in Stage.All<DestructableObstacleController>()) obstacle.ProcessMasterClientSwitch();
    }

    // --- telling ---

    static void ShowOthers(byte code, object?[] content) => Netplay.Raise(code, content, To.Others, reliable: false);

    public void QueueBulletPathEvent(Vector2[] points, BulletType bulletType) => QueuedBulletEvents.Add([points, (byte)bulletType]);

    void ProcessBulletPathsQueue()
    {
        if (QueuedBulletEvents.Count == 0 || Clock.Elapsed - LastTimeSentData < DataSendTimespan) return;
        LastTimeSentData = Clock.Elapsed;
        if (QueuedBulletEvents is [var only]) ShowOthers(NETPLAY_BULLETPATHEVENT, only);
        else ShowOthers(NETPLAY_BULLETSPACKEVENT, [.. QueuedBulletEvents]);
        QueuedBulletEvents.Clear();
    }

    public void RaiseCannonBulletFiredEvent(Vector2 position, Vector2 appliedForce, short networkCannonBulletID) =>
        ShowOthers(NETPLAY_CANNONBULLETSHOTEVENT, [position, appliedForce, networkCannonBulletID]);

    public void RaiseCannonBulletExplodedEvent(short networkCannonBulletID) => ShowOthers(NETPLAY_CANNONBULLETEXPLODEDEVENT, [networkCannonBulletID]);

    public void RaiseExplosionEvent(Vector2 center, float explosionRadius, bool leaveDecal, bool createWaveEffect) =>
        ShowOthers(NETPLAY_EXPLOSIONEFFECTEVENT, [center, explosionRadius, leaveDecal, createWaveEffect]);

    public void RaiseSoundEvent(NetworkSoundType soundType, short metadata = -1) =>
        ShowOthers(NETPLAY_SOUNDEVENT, metadata == -1 ? [(short)soundType] : [(short)soundType, metadata]);

    public void RaiseRailgunShotEvent(Vector2[] points) => ShowOthers(NETPLAY_RAILGUNSHOTEVENT, [points]);
    public void RaiseWaveEffectEvent(Vector2 center) => ShowOthers(NETPLAY_WAVE_EFFECT_EVENT, [center]);
    public void RaiseTeleportEvent(Vector2 from, Vector2 to) => ShowOthers(NETPLAY_TELEPORT_EVENT, [from, to]);
    public void RaisePortalEffect(Vector2 position) => ShowOthers(NETPLAY_PORTAL_EVENT, [position]);

    public void RaiseWeaponBonusSpawnEvent(WeaponTypes selectedWeapon, Vector3 coords) =>
        Netplay.Raise(NETPLAY_WEAPON_BONUS_SPAWN_EVENT, [(short)selectedWeapon, coords.XY()], To.Master, reliable: true);

    /// <summary>The wreck calls this in every frame. The request is sent once a second until it is answered: a master may leave without answering.</summary>
    public void RequestRespawn()
    {
        if (Clock.Elapsed - LastTimeRequestedRespawn < RespawnRequestInterval) return;
        LastTimeRequestedRespawn = Clock.Elapsed;
        RaiseRespawnRequestEvent();
    }

    public void RaiseRespawnRequestEvent() => Netplay.Raise(NETPLAY_RESPAWN_REQUEST_EVENT, [Netplay.Me.Number], To.Master, reliable: true);

    public void RaiseRespawnResponseEvent(int playerToSpawn, Vector2 position) =>
        Netplay.Raise(NETPLAY_RESPAWN_RESPONSE_EVENT, [position], To.Listed, reliable: true, playerToSpawn);

    // --- hearing ---

    /// <summary>Once the level stands. The content may be anything.</summary>
    void HearOfBattle(byte code, object?[] content, RoomPlayer sender)
    {
        switch (code, content)
        {
            case (NETPLAY_WEAPON_BONUS_SPAWN_EVENT, [short weapon, Vector2 at]) when Netplay.IsMaster && at.IsInWorld():
                if (MatchObjects.IsPlayersWeapon(weapon) && droppedWeapons.Take(sender))
                    Netplay.Spawn(Templates.GetWeaponTemplatePath((WeaponTypes)weapon), at.AtZ(0));
                break;
            case (NETPLAY_RESPAWN_REQUEST_EVENT, [int]) when Netplay.IsMaster:
                if (respawnRequests.Take(sender)) PlayersRespawner.Queue(sender.Number);
                break;
            case (NETPLAY_RESPAWN_RESPONSE_EVENT, [Vector2 at]) when sender.IsMaster && SpawnPoints.Contains(at.AtZ(0)):
                if (Player is { PlayerDead: true, PitfallAnimationController.animationInProgress: false }) Player.RevivePlayer(at.AtZ(0));
                break;
            case (NETPLAY_BULLETPATHEVENT, _):
                if (Limits.MayShowTracers(sender, 1)) ProcessIncomingBulletDataPack([content]);
                break;
            case (NETPLAY_BULLETSPACKEVENT, { Length: <= MostTracers }):
                if (Limits.MayShowTracers(sender, content.Length)) ProcessIncomingBulletDataPack(content);
                break;
            default:
                if (Limits.MayShow(sender)) ShowEffect(code, content, sender);
                break;
        }
    }

    static void ShowEffect(byte code, object?[] content, RoomPlayer sender)
    {
        switch (code, content)
        {
            case (NETPLAY_CANNONBULLETSHOTEVENT, [Vector2 at, Vector2 force, short id]) when at.IsInWorld() && force.Length() <= StrongestShot:
                Templates.cannonBulletTemplate.Spawn(at.AtBarrelHeight()).Need<CannonBullet>().Initialize(force, id);
                Sound.HeardAt(at.AtZ(0))?.PlayCannonShotSound();
                break;
            case (NETPLAY_CANNONBULLETEXPLODEDEVENT, [short id]):
                RemoveCannonBullet(id);
                break;
            case (NETPLAY_EXPLOSIONEFFECTEVENT, [Vector2 at, float radius and > 0 and <= LargestBlast, bool decal, bool wave]) when at.IsInWorld():
                ExplosionProcessor.CreateEffect(at.AtZ(0), radius, playSound: App.IsOnScreenPlusOneCell(at.AtZ(0)), decal);
                if (wave) WaveExploPostProcessing.ShowEffectAt(at.X, at.Y);
                break;
            case (NETPLAY_RAILGUNSHOTEVENT, [Vector2[] points]) when MatchObjects.IsLine(points, mostPoints: 2, BEAM_WEAPONS_DISTANCE):
                Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeNetworkBeam(points[0].AtBarrelHeight(), points[1].AtBarrelHeight());
                HeardAlong(points)?.PlayRailgunShotSound();
                Effects.SpawnSmoke(points[0].AtZ(0), 2, 0);
                break;
            case (NETPLAY_SOUNDEVENT, [short sound]):
                PlayNetworkSound((NetworkSoundType)sound, 0, sender);
                break;
            case (NETPLAY_SOUNDEVENT, [short sound, short metadata]):
                PlayNetworkSound((NetworkSoundType)sound, metadata, sender);
                break;
            case (NETPLAY_WAVE_EFFECT_EVENT, [Vector2 at]) when at.IsInWorld():
                WaveExploPostProcessing.ShowEffectAt(at.X, at.Y);
                break;
            case (NETPLAY_TURRET_SHIFT_EVENT, [int]):
                Gameplay.MultiplayerPlayersTracker!.TankOf(sender)?.SetMaxTurretShiftFactor();
                break;
            case (NETPLAY_TELEPORT_EVENT, [Vector2 from, Vector2 to]) when from.IsInWorld() && to.IsInWorld():
                Effects.CreateSpawnerSpawnEffect(from.AtZ(0));
                Effects.CreateSpawnerSpawnEffect(to.AtZ(0));
                ShowPortal(from, to);
                break;
            case (NETPLAY_PORTAL_EVENT, [Vector2 at]) when at.IsInWorld():
                ShowPortal(at, at);
                break;
        }
    }

    /// <summary>Of the shots in view each kind of gun is heard once, however many there are.</summary>
    static void ProcessIncomingBulletDataPack(object?[] pack)
    {
        var shots = new List<(Vector2[] Path, BulletType Type)>();
        foreach (object? shot in pack)
        {
            if (shot is not object?[] values || values is not [Vector2[] path, byte type] || !Enum.IsDefined((BulletType)type)
                || !MatchObjects.IsLine(path, mostPoints: 2, LongestPath)) return;
            shots.Add((path, (BulletType)type));
        }
        foreach (var (path, type) in shots)
        {
            Effects.CreateShotFlareEffect(path[0].AtBarrelHeight());
            Gameplay.objectPools.InitializeNetworkBulletPathIndicator(path, type);
            if (shots.Count == 1) Effects.CreateShotFlareEffect(path[0].AtZ(0));
            Gameplay.MultiplayerPlayersTracker!.TankNearestTo(path[0])?.SetMaxTurretShiftFactor();
        }
        foreach (var type in shots.Where(shot => HeardAlong(shot.Path) != null).Select(shot => shot.Type).Distinct())
            switch (type)
            {
                case BulletType.Machinegun: Sound.PlayMachinegunShotSound(); break;
                case BulletType.Shotgun: Sound.PlayShotgunShotSound(); break;
                case BulletType.Minigun: Sound.PlayMinigunShotSound(); break;
                case BulletType.Triple: Sound.PlayBlasterShotSound(); break;
            }
    }

    static void RemoveCannonBullet(short id) =>
        Stage.All<CannonBullet>().Find(ball => ball.ForeignNetworkBullet && ball.NetworkCannonBulletID == id)?.Owner.Destroy();

    static void ShowPortal(Vector2 from, Vector2 to)
    {
        WaveExploPostProcessing.ShowEffectAt(to.X, to.Y);
        HeardAlong([from, to])?.PlayPortalTeleportSound();
    }

    static SoundManager? HeardAlong(Vector2[] path) => Sound.HeardAt(path[0].AtZ(0)) ?? Sound.HeardAt(path[^1].AtZ(0));

    /// <summary>A sound is sent without a place: it is the sender's tank, except for hits on obstacles, which the master reports whoever has fired.</summary>
    static bool IsInView(NetworkSoundType sound, RoomPlayer sender) =>
        sound is NetworkSoundType.BarrelHit or NetworkSoundType.CrateHit or NetworkSoundType.ObstacleHit
            ? Clock.PhysicsTime - Gameplay.LastTimeObstacleHitInView < HitsLinger
            : Gameplay.MultiplayerPlayersTracker!.TankOf(sender) is { } tank && App.IsOnScreenPlusOneCell(tank.Owner.Position);

    static void PlayNetworkSound(NetworkSoundType sound, short metadata, RoomPlayer sender)
    {
        if (!IsInView(sound, sender)) return;
        switch (sound)
        {
            case NetworkSoundType.BarrelHit: Sound.PlayBarrelHitSound((DamageTypes)metadata); break;
            case NetworkSoundType.CrateHit: Sound.PlayCrateHitSound((DamageTypes)metadata); break;
            case NetworkSoundType.ObstacleHit: Sound.PlayBulletHitObstacleSound((DamageTypes)metadata); break;
            case NetworkSoundType.BonusPickup: BonusController.PlayBonusSpecificPickupSound((BonusController.BonusType)metadata); break;
            case NetworkSoundType.CannonShot: Sound.PlayCannonShotSound(); break;
            case NetworkSoundType.MinePlaced: Sound.PlayMinePlaceSound(); break;
            case NetworkSoundType.GuidedMissileShot: Sound.PlayHomingMissileShotSound(); break;
            case NetworkSoundType.LaserStart: Sound.PlayLaserStartSound(); break;
            case NetworkSoundType.RailgunShot: Sound.PlayRailgunShotSound(); break;
            case NetworkSoundType.ShockerStart: Sound.PlayPrismStartSound(); break;
        }
    }
}
