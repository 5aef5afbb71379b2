using Bravura.Protocol;

namespace Bravura.Game;

// In a match it belongs to the room: the master's game takes the hits of all players, and tells them what is left
public partial class DestructableObstacleController : IStreamed
{
    DamageQueue? DamageDataQueue; // none outside matches

    void EnterMatch(NetView view)
    {
        DamageDataQueue = new(view, nameof(ApplyNetworkDamage));
        view.On(nameof(ApplyNetworkDamage), (arguments, _) =>
        {
            if (arguments is [object?[] damages] && MatchObjects.SceneIsReady) ApplyNetworkDamage(damages);
        });
        if (!MatchObjects.SceneIsReady || !Player.PlayerActive) return;
        ProcessAfterFlashSetup(); // it has come after the level's opening, and missed that call
        if (IsStatic) CheckTilemapItem();
    }

    /// <summary>What another player has done to it: amounts (float) and kinds (short) in turn. Anything else is dropped whole.</summary>
    public void ApplyNetworkDamage(object?[] damages)
    {
        var hits = new List<(float Amount, DamageTypes Kind)>();
        foreach (var pair in damages.Chunk(2))
        {
            if (pair is not [float amount, short kind] || !MatchObjects.IsDamage(amount) || !Enum.IsDefined((DamageTypes)kind)) return;
            hits.Add((amount, (DamageTypes)kind));
        }
        foreach (var (amount, kind) in hits) TakeDamage(amount, kind);
    }

    /// <summary>Sends nothing while it is whole: a map has hundreds.</summary>
    public void Write(PacketWriter state)
    {
        if (hitPoints < hitPointsMax) state.Float(hitPoints / hitPointsMax);
    }

    public void Read(PacketReader state, long sentAt)
    {
        float told = Math.Clamp(state.Float(), 0, 1) * hitPointsMax;
        if (told == hitPoints) return;
        hitPoints = told;
        NoteHit();
        ItemFlasher.Flash(fromSelection: false);
        ShowHPBar();
    }

    /// <summary>The master sends the sound of a hit without its place. It is played only if one was in view a moment ago.</summary>
    void NoteHit()
    {
        if (App.IsOnScreenPlusOneCell(Owner.Position)) Gameplay.LastTimeObstacleHitInView = Clock.PhysicsTime;
    }

    /// <summary>This game has become the master: a barrel whose fuse was burning goes off all the same.</summary>
    public void ProcessMasterClientSwitch()
    {
        if (IsBroken && !brokeHere && !Owner.IsCopy()) ProcessDestructionLogic(DamageTypes.bulletDamage);
    }

    /// <summary>A copy learns only now that it has broken. The blast of a barrel comes in a message of its own.</summary>
    protected override void Destroyed()
    {
        if (DamageDataQueue == null || brokeHere || !MatchObjects.EndsInPlay) return;
        if (destructableObstacleType == DestructableObstacleTypes.explosiveBarrel)
        {
            Sound.HeardAt(Owner.Position)?.PlaySpawnerExplosionSound();
            Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_HARD, Owner.Position);
        }
        else ProcessDestructionLogic(DamageTypes.bulletDamage, onlyForShow: true);
    }
}
