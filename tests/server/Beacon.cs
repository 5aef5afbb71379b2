namespace Bravura.Tests;

/// <summary>A networked thing for tests: it streams one number, which a call can lower.</summary>
sealed class Beacon : Component, IStreamed
{
    public const string Path = "Tests/Beacon";

    public float Value;
    public int LastCaller;
    public bool WasMineWhenCreated;

    public static Beacon? With(int id) => Netplay.Find(id)?.Get<Beacon>();

    public static int Spawn(float value, bool ofRoom)
    {
        var thing = Netplay.Spawn(Path, new(3, 4, 0), rotation: 90, ofRoom);
        thing.Need<Beacon>().Value = value;
        return thing.Need<NetView>().Id;
    }

    protected internal override void Created()
    {
        WasMineWhenCreated = Get<NetView>()?.IsMine ?? false;
        Get<NetView>()?.On("Hit", (arguments, caller) =>
        {
            if (arguments is [float damage]) (Value, LastCaller) = (Value - damage, caller.Number);
        });
    }

    public void Write(PacketWriter state) => state.Float(Value);
    public void Read(PacketReader state, long sentAt) => Value = state.Float();

    [Template(Path)]
    static SceneObject Template() => new("Beacon") { new Beacon() };
}
