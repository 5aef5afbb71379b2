namespace Bravura.Game;

/// <summary>
/// On a computer mouse and keys play the thumbs on the sticks: W A S D or the arrows push the move stick, the left button held on the
/// battlefield pushes the shoot stick from the tank towards the pointer. On a button the mouse is a finger, and real fingers pass through.
/// </summary>
public class DeviceThumbs(TouchesController hub)
{
    const int MoveThumb = 1000, ShootThumb = 1001;
    const float GripReach = 0.85f; // units: the tank and a little around it

    /// <summary>Where a thumb may rest, in shares of the screen from its own side: not on a button, and not on the tank.</summary>
    static readonly Vector2[] restingPlaces = [new(0.15f, 0.35f), new(0.15f, 0.6f), new(0.15f, 0.15f), new(0.3f, 0.3f), new(0.3f, 0.7f)];

    readonly List<Touch> touches = [];
    Thumb move = new(MoveThumb), shoot = new(ShootThumb);
    bool mouseAims = true; // true from the start, for a button that is already held when the level begins
    Vector2? grip; // where the button went down on the tank

    struct Thumb(int id)
    {
        public readonly int Id = id;
        public Vector2? RestsAt;
        public Vector2 Position;
    }

    public static bool Play(int finger) => finger is MoveThumb or ShootThumb;

    /// <summary>All that touches the level in this frame.</summary>
    public List<Touch> Touches()
    {
        touches.Clear();
        Vector2? aim = null;
        foreach (var touch in Controls.Touches)
        {
            if (touch.Id == Controls.MouseFinger)
            {
                if (touch.Phase == TouchPhase.Began)
                    mouseAims = Clock.Scale > 0 && !Gameplay.weaponsController.SelectorOpen && !MessagesController.IsOpen
                        && hub.ButtonAt(touch.Position) == null;
                if (mouseAims)
                {
                    if (!touch.IsOver) aim = Aim(touch);
                    continue;
                }
            }
            touches.Add(touch);
        }
        Push(ref move, KeysPush(), hub.MoveTouchController!, TouchesController.TouchLocation.Move);
        Push(ref shoot, aim, hub.ShootTouchController!, TouchesController.TouchLocation.Shoot);
        return touches;
    }

    /// <summary>From the tank to the pointer, in pixels of a flat view. Zero while the gun aims by itself: from a press on the tank until the
    /// mouse moves away. That the tank or the view moves away below the mouse does not count.</summary>
    Vector2 Aim(Touch mouse)
    {
        var camera = Camera.Main!;
        var pointedAt = camera.ScreenToWorld(mouse.Position, Tilt.Air); // where shots fly
        var way = camera.FlatToScreen(pointedAt) - camera.FlatToScreen(Player?.TankBase.Position ?? default);
        float reach = GripReach * camera.PixelsPerUnit;
        if (mouse.Phase == TouchPhase.Began) grip = Profile.UseAutoAim && way.Length() < reach ? mouse.Position : null;
        else if (grip is { } from && Vector2.Distance(mouse.Position, from) > reach) grip = null;
        return grip == null ? way : default;
    }

    /// <summary>In pixels; none if no key is held.</summary>
    static Vector2? KeysPush()
    {
        bool left = Held(Key.A, Key.Left), right = Held(Key.D, Key.Right), down = Held(Key.S, Key.Down), up = Held(Key.W, Key.Up);
        if (Controls.Writing || !(left || right || down || up)) return null;
        var way = new Vector2((right ? 1 : 0) - (left ? 1 : 0), (up ? 1 : 0) - (down ? 1 : 0));
        return way.Unit() * App.AnalogMax;

        static bool Held(Key letter, Key arrow) => Controls.Held(letter) || Controls.Held(arrow);
    }

    void Push(ref Thumb thumb, Vector2? push, TouchController stick, TouchesController.TouchLocation side)
    {
        if (push is not { } way)
        {
            if (thumb.RestsAt != null) Tell(thumb, TouchPhase.Ended);
            thumb.RestsAt = null;
            return;
        }
        if (thumb.RestsAt == null || stick.TouchID != thumb.Id) // a pause took the stick away, or it did not answer yet
        {
            if (FindRestingPlace(side) is not { } free) return;
            thumb.Position = free; // a fixed stick may stand on a button or on the tank, where no touch reaches it
            thumb.RestsAt = (stick as StationeryAnalogTouchController)?.Center ?? free;
            Tell(thumb, TouchPhase.Began);
        }
        thumb.Position = thumb.RestsAt.Value + way;
        Tell(thumb, TouchPhase.Moved);
    }

    void Tell(in Thumb thumb, TouchPhase phase) => touches.Add(new() { Id = thumb.Id, Position = thumb.Position, Phase = phase });

    Vector2? FindRestingPlace(TouchesController.TouchLocation side)
    {
        foreach (var place in restingPlaces)
        {
            var point = Screen.Size * (side == TouchesController.TouchLocation.Move ? place : new(1 - place.X, place.Y));
            if (hub.GetTouchLocation(point) == side && !TouchesController.IsNearTank(point)) return point;
        }
        return null;
    }
}
