using Bravura.Protocol;

namespace Bravura.Engine;

// The objects that all games of a room share. They are destroyed when this game is no longer in the room.
public static partial class Netplay
{
    const float Farthest = 10_000; // beyond any map, but near enough for the physics to stay precise

    static readonly Dictionary<int, NetView> views = [];
    static readonly List<NetView> writing = [];
    static int made;

    /// <param name="whose">None for an object of the room.</param>
    public delegate bool Admission(string template, RoomPlayer? whose, Vector3 at);

    /// <summary>What other players may put into this game. Nothing, until the game says otherwise.</summary>
    public static Admission MaySpawn { get; set; } = Never;

    public static bool Never(string template, RoomPlayer? whose, Vector3 at) => false;

    /// <summary>The living object with this id, or none.</summary>
    public static NetView? Find(int id) => views.GetValueOrDefault(id) is var view && view.IsAlive() ? view : null;

    /// <summary>
    /// Makes an object in all games of the room, with a <see cref="NetView"/>. It is this player's, or, from the master, the room's.
    /// The parent counts in this game only. Outside a room, it is made here alone.
    /// </summary>
    public static SceneObject Spawn(string template, Vector3 at, float rotation = 0, bool ofRoom = false, SceneObject? parent = null)
    {
        if (ofRoom && InRoom && !IsMaster) throw new InvalidOperationException($"Only the master can make '{template}' for the room");
        int id = Me.Number << Wire.MakerShift | ++made;
        var tree = Blueprints.Build(template) ?? throw new MissingPartException($"Nothing is built under '{template}'");
        // Before it is created here: it may spawn or destroy something in turn.
        if (InRoom) Send(Begin(Op.Spawn).Int(id).Bool(ofRoom).Text(template).Point(new(at.X, at.Y)).Float(at.Z).Float(rotation));
        return Place(tree, new(id, ofRoom ? null : Me, tree), at, rotation, parent);
    }

    static SceneObject Place(SceneObject tree, NetView view, Vector3 at, float rotation, SceneObject? parent = null)
    {
        tree.Add(view);
        if (InRoom) views[view.Id] = view;
        return Stage.Spawn(tree, at, rotation, parent);
    }

    static void HearOfObject(Op op, RoomPlayer sender, int id, PacketReader body)
    {
        var view = Find(id);
        switch (op)
        {
            case Op.Spawn when view == null:
                var whose = body.Bool() ? null : sender; // true: the room's own
                string template = body.Text();
                var at = new Vector3(body.Point(), body.Float());
                float rotation = body.Float();
                if (at.Length() <= Farthest && MaySpawn(template, whose, at) && Blueprints.Build(template) is { } tree)
                    Place(tree, new(id, whose, tree), at, rotation % 360);
                break;
            case Op.Destroy when view != null:
                views.Remove(id);
                view.Owner.Destroy();
                break;
            case Op.State:
                view?.ReadState(body);
                break;
            case Op.Call:
                view?.Answer(body.Text(), body.List(), sender);
                break;
        }
    }

    static void SendStates()
    {
        foreach (var view in views.Values) writing.Add(view); // writing may spawn or destroy
        foreach (var view in writing)
            try
            {
                view.SendState();
            }
            catch (Exception e)
            {
                Log.Error($"At the state of {view.Owner.Path}", e);
            }
        writing.Clear();
    }

    internal static void Forget(NetView view, bool tellOthers)
    {
        if (views.GetValueOrDefault(view.Id) != view) return;
        views.Remove(view.Id);
        if (tellOthers) Send(Begin(Op.Destroy).Int(view.Id));
    }

    static void DestroyObjects(Func<NetView, bool> which)
    {
        foreach (var view in views.Values.Where(which).ToList())
        {
            views.Remove(view.Id);
            view.Owner.Destroy();
        }
    }
}
