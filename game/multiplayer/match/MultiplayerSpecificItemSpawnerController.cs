using Bravura.Protocol;
using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>
/// A cell of a match's map where one kind of pickup appears again and again. Only the master puts it out. The others hear which one lies
/// there, so that any of them can carry on as the next master.
/// </summary>
public class MultiplayerSpecificItemSpawnerController : Component, IStreamed
{
    /// <summary>These numbers are sent, and the balance's lists of delays go by them.</summary>
    public enum ItemSpawnerType
    {
        DoubleDamage, HPBonus, Shotgun, Minigun, Cannon, HomingRocket, Mines, GuidedRockets, Laser, Railgun, Ricochet, Triple, Shocker,
        ShotgunAmmo, MinigunAmmo, CannonAmmo, HomingRocketAmmo, MinesAmmo, GuidedRocketsAmmo, LaserAmmo, RailgunAmmo, RicochetAmmo,
        TripleAmmo, ShockerAmmo,
    }

    const int NoBonus = -1;

    static readonly Dictionary<ItemSpawnerType, (char MapChar, TemplateInfo Pickup)> kinds = new()
    {
        [ItemSpawnerType.DoubleDamage] = (MPDoubleDamage, Templates.doubleDamageBonusTemplate),
        [ItemSpawnerType.HPBonus] = (EditorMultiplayerHP, Templates.healthBonusTemplate),
        [ItemSpawnerType.Shotgun] = (MPShotgun, Templates.shotgunWeaponBonus),
        [ItemSpawnerType.Minigun] = (MPMinigun, Templates.minigunWeaponBonus),
        [ItemSpawnerType.Cannon] = (MPCannon, Templates.cannonWeaponBonus),
        [ItemSpawnerType.HomingRocket] = (MPHoming, Templates.homingRocketWeaponBonus),
        [ItemSpawnerType.Mines] = (MPMine, Templates.minesWeaponBonus),
        [ItemSpawnerType.GuidedRockets] = (MPGuided, Templates.guidedRocketWeaponBonus),
        [ItemSpawnerType.Laser] = (MPLaser, Templates.laserWeaponBonus),
        [ItemSpawnerType.Railgun] = (MPRailgun, Templates.railgunWeaponBonus),
        [ItemSpawnerType.Ricochet] = (MPRicochet, Templates.RicochetWeaponBonus),
        [ItemSpawnerType.Triple] = (MPBlaster, Templates.TripleWeaponBonus),
        [ItemSpawnerType.Shocker] = (MPPrism, Templates.ShockWeaponBonus),
        [ItemSpawnerType.ShotgunAmmo] = (MPShotgunAmmo, Templates.shotgunAmmoBonus),
        [ItemSpawnerType.MinigunAmmo] = (MPMinigunAmmo, Templates.minigunAmmoBonus),
        [ItemSpawnerType.CannonAmmo] = (MPCannonAmmo, Templates.cannonAmmoBonus),
        [ItemSpawnerType.HomingRocketAmmo] = (MPHomingAmmo, Templates.homingRocketAmmoBonus),
        [ItemSpawnerType.MinesAmmo] = (MPMinesAmmo, Templates.minesAmmoBonus),
        [ItemSpawnerType.GuidedRocketsAmmo] = (MPGuidedAmmo, Templates.guidedRocketAmmoBonus),
        [ItemSpawnerType.LaserAmmo] = (MPLaserAmmo, Templates.laserAmmoBonus),
        [ItemSpawnerType.RailgunAmmo] = (MPRailgunAmmo, Templates.railgunAmmoBonus),
        [ItemSpawnerType.RicochetAmmo] = (MPRicochetAmmo, Templates.RicochetAmmoBonus),
        [ItemSpawnerType.TripleAmmo] = (MPBlasterAmmo, Templates.TripleAmmoBonus),
        [ItemSpawnerType.ShockerAmmo] = (MPShockerAmmo, Templates.ShockAmmoBonus),
    };

    /// <summary>On the whole map, at most one pickup appears in a frame.</summary>
    public static bool SpawnedThisFrame;

    ItemSpawnerType _ItemSpawnerType;
    TimeSpan InitialSpawnTimespan, RespawnTimespan;
    TimeSpan? StartedTimestamp, PickedUpTimestamp;
    NetView? SpawnedBonus;            // on the master
    int NetworkBonusViewId = NoBonus; // on the others

    [Template("Templates/Multiplayer/MultiplayerSpecificItemSpawner")]
    static SceneObject Template() => new("MultiplayerSpecificItemSpawner") { new MultiplayerSpecificItemSpawnerController() };

    /// <summary>Makes a spawner if this character of a map stands for one.</summary>
    public static void Spawn(Vector3 spawnPoint, char mapChar)
    {
        if (TypeOf(mapChar) is { } type) Spawn(spawnPoint, type);
    }

    static ItemSpawnerType? TypeOf(char mapChar)
    {
        foreach (var (type, kind) in kinds)
            if (kind.MapChar == mapChar) return type;
        return null;
    }

    /// <summary>Only the master makes one; the others get it from the room.</summary>
    public static void Spawn(Vector3 spawnPoint, ItemSpawnerType itemSpawnerType) =>
        Session!.RoomBuilder.Make(Templates.MultiplayerSpecificItemSpawner.TemplatePath, spawnPoint)
            ?.Need<MultiplayerSpecificItemSpawnerController>().Init(itemSpawnerType);

    void Init(ItemSpawnerType itemSpawnerType)
    {
        _ItemSpawnerType = itemSpawnerType;
        InitRespawnTime();
        PickedUpTimestamp = Clock.Elapsed - RespawnTimespan; // the first one waits only for the initial delay
    }

    void InitRespawnTime()
    {
        var balance = PlayerBalance.MultiplayerGameBalance ?? new();
        RespawnTimespan = TimeSpan.FromSeconds(balance.BRT.ElementAtOrDefault((int)_ItemSpawnerType));
        InitialSpawnTimespan = TimeSpan.FromSeconds(balance.IBST.ElementAtOrDefault((int)_ItemSpawnerType));
    }

    protected override void Update()
    {
        if (Session is not { GameStarted: true } || !Gameplay.LevelFullyInitialized) return;
        var now = Clock.Elapsed;
        StartedTimestamp ??= now;
        if (Get<NetView>() is not { IsMine: true } || now - StartedTimestamp <= InitialSpawnTimespan) return;
        if (PickedUpTimestamp == null && !SpawnedBonus.IsAlive()) PickedUpTimestamp = now;
        else if (now - PickedUpTimestamp >= RespawnTimespan && !SpawnedThisFrame) SpawnBonus();
    }

    void SpawnBonus()
    {
        (SpawnedThisFrame, PickedUpTimestamp) = (true, null);
        SpawnedBonus = Netplay.Spawn(kinds[_ItemSpawnerType].Pickup.TemplatePath, Owner.Position, ofRoom: true).Need<NetView>();
    }

    public void Write(PacketWriter state) => state.Int(SpawnedBonus.IsAlive() ? SpawnedBonus.Id : NoBonus).Byte((byte)_ItemSpawnerType);

    public void Read(PacketReader state, long sentAt)
    {
        var (id, type) = (state.Int(), (ItemSpawnerType)state.Byte());
        if (!kinds.ContainsKey(type)) return;
        if (NetworkBonusViewId != NoBonus && id == NoBonus) PickedUpTimestamp = Clock.Elapsed;
        (NetworkBonusViewId, _ItemSpawnerType) = (id, type);
    }

    /// <summary>This game has become the master: it adopts the pickup that is out. If none ever was, it begins as the map says.</summary>
    public void ProcessMasterClientSwitch()
    {
        bool unused = NetworkBonusViewId == NoBonus && PickedUpTimestamp == null;
        if (unused && TypeOf(MatchMaps.CharAt(Session!.MultiplayerLevel, Owner.Position2D)) is { } type) Init(type);
        else InitRespawnTime();
        if (NetworkBonusViewId == NoBonus) return;
        SpawnedBonus = Netplay.Find(NetworkBonusViewId) is { } view && view.Get<BonusController>() != null ? view : null;
        PickedUpTimestamp = SpawnedBonus == null ? Clock.Elapsed : null;
    }
}
