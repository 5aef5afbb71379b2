using Bravura.Protocol;

namespace Bravura.Engine;

/// <summary>
/// Ties the copies of one object in all games of a room together. <see cref="Netplay.Spawn"/> adds it, before the object's components are
/// created; an object that was made in any other way has none.
/// </summary>
public sealed class NetView : Component
{
    static readonly PacketWriter part = new(), state = new();

    readonly List<Component> streamed; // fixed at the start: the same order in all games, whatever they remove later
    readonly Dictionary<string, Action<object?[], RoomPlayer>> answers = [];
    byte[] lastState = []; // of a room's object
    long lastSentAt = long.MinValue;

    public int Id { get; }
    /// <summary>Whose it is; it vanishes with him. None for an object of the room, which obeys whoever is master.</summary>
    public RoomPlayer? Player { get; }
    public bool IsMine => Player?.IsLocal ?? Netplay.IsMaster;

    internal NetView(int id, RoomPlayer? player, SceneObject tree)
    {
        Id = id;
        Player = player;
        streamed = tree.ComponentList.FindAll(static component => component is IStreamed);
    }

    /// <summary>Does nothing unless it is mine.</summary>
    public void DestroyForAll()
    {
        if (!IsMine) return;
        Netplay.Forget(this, tellOthers: true);
        Owner.Destroy();
    }

    /// <summary>Answers <see cref="CallOwner"/> from any game while the object is mine. The arguments may be anything; the player is the caller.</summary>
    public void On(string name, Action<object?[], RoomPlayer> answer) => answers[name] = answer;

    /// <summary>Calls what the owner's game has set with <see cref="On"/>: reliably and by way of the server, even if the object is mine.</summary>
    public void CallOwner(string name, params object?[] arguments)
    {
        if (Netplay.Find(Id) == this) Netplay.Send(Netplay.Begin(Op.Call).Int(Id).Text(name).List(arguments));
    }

    /// <summary>However a player's own object ends, it ends for all. The room's objects outlive the master's scene.</summary>
    protected internal override void Destroyed() => Netplay.Forget(this, tellOthers: Player is { IsLocal: true });

    internal void Answer(string name, object?[] arguments, RoomPlayer caller)
    {
        if (IsMine && answers.TryGetValue(name, out var answer)) answer(arguments, caller);
    }

    /// <summary>A player has few objects: they write every time, unreliably. The room has hundreds: they write changes, reliably.</summary>
    internal void SendState()
    {
        if (streamed.Count == 0 || !IsMine || !this.IsAlive()) return;
        state.Clear();
        foreach (var component in streamed)
        {
            part.Clear();
            if (component.IsAlive()) ((IStreamed)component).Write(part);
            state.Block(part.Written);
        }
        bool isEmpty = state.Written.Length == streamed.Count;
        if (isEmpty || Player == null && state.Written.SequenceEqual(lastState)) return;
        if (Player == null) lastState = state.ToArray();
        lastSentAt = Math.Max(Netplay.ServerTime, lastSentAt + 1); // never backwards, though the server's time is only estimated
        Netplay.Send(Netplay.Begin(Op.State).Int(Id).Long(lastSentAt).Raw(state.Written), reliable: Player == null);
    }

    internal void ReadState(PacketReader body)
    {
        long sentAt = body.Long(), now = Netplay.ServerTime;
        if (Player == null) lastState = body.Rest.ToArray(); // as the next master, I need not tell it all again
        else if (sentAt > lastSentAt) lastSentAt = sentAt;
        else return; // a newer one has overtaken it
        foreach (var component in streamed)
            if (body.Part() is { Rest.IsEmpty: false } own && component.IsAlive())
                ((IStreamed)component).Read(own, Math.Clamp(sentAt, now - Wire.LongestSilence, now + Wire.LongestSilence));
    }
}
