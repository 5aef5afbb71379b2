using Bravura.Protocol;

namespace Bravura.Game;

/// <summary>Tells the others where a shared thing is and where it faces. In their games it lets the copy glide there.</summary>
public class CustomNetplayTransformView : Component, IStreamed
{
    const float POSITION_CHANGE_THRESHOLD = 12; // squared distance from which it jumps
    const float SharePerFrame = 0.1f;           // of the way that lay ahead when the last state came
    const float LeastStep = 0.02f;              // units a frame; the room's things send nothing at rest, so a copy that was pushed here must find back alone
    const float LongestLead = 1;                // units by which a copy may run ahead of the position it was told, however old that is

    NetView m_NetplayView = null!;
    Vector2 m_NetworkPosition, m_StoredPosition;
    float m_NetworkRotation, m_Distance, m_Angle;
    bool m_firstTake;

    protected override void Created()
    {
        if (Get<NetView>() is { } view) m_NetplayView = view;
        else Remove();
        m_NetworkPosition = Owner.Position2D;
        m_StoredPosition = Owner.Position2D;
        m_NetworkRotation = Owner.Rotation;
    }

    protected override void Activated() => m_firstTake = true;

    public void Write(PacketWriter state)
    {
        var position = Owner.Position2D;
        state.Point(position).Point(position - m_StoredPosition).Float(Owner.Rotation);
        m_StoredPosition = position;
    }

    public void Read(PacketReader state, long sentAt)
    {
        var position = state.Point();
        var direction = state.Point();
        float rotation = Angles.Wrap(state.Float() % 360);
        if (!position.IsInWorld() || !direction.IsInWorld()) return;
        m_NetworkPosition = position;
        m_StoredPosition = position;
        m_NetworkRotation = rotation;
        if (m_firstTake || Vector2.DistanceSquared(Owner.Position2D, position) >= POSITION_CHANGE_THRESHOLD)
            (Owner.Position2D, Owner.Rotation) = (position, rotation);
        else
        {
            float lag = Math.Abs(Netplay.ServerTime - sentAt) / 1000f;
            m_NetworkPosition = Vectors.Towards(position, position + direction * lag, LongestLead);
        }
        m_Distance = Vector2.Distance(Owner.Position2D, m_NetworkPosition);
        m_Angle = MathF.Abs(Angles.Between(Owner.Rotation, rotation));
        m_firstTake = false;
    }

    protected override void Update()
    {
        if (m_NetplayView.IsMine) return;
        float step = MathF.Max(m_Distance * SharePerFrame, m_NetplayView.Player == null ? LeastStep : 0);
        Owner.Position2D = Vectors.Towards(Owner.Position2D, m_NetworkPosition, step);
        if (m_Angle > 0) Owner.Rotation = Angles.Towards(Owner.Rotation, m_NetworkRotation, m_Angle * SharePerFrame);
    }
}
