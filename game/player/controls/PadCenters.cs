namespace Bravura.Game;

/// <summary>Where the two fixed sticks stand, in pixels of a window of that size.</summary>
public readonly record struct PadCenters(Vector2 Move, Vector2 Shoot, Vector2 Window)
{
    /// <summary>Those in the profile, which does not know the window's size.</summary>
    public static PadCenters Stored(Vector2 window) => new(new(Profile.StaticMovementPadPositionX, Profile.StaticMovementPadPositionY),
        new(Profile.StaticShootingPadPositionX, Profile.StaticShootingPadPositionY), window);

    public void Store()
    {
        (Profile.StaticMovementPadPositionX, Profile.StaticMovementPadPositionY) = Whole(Move);
        (Profile.StaticShootingPadPositionX, Profile.StaticShootingPadPositionY) = Whole(Shoot);

        static (int, int) Whole(Vector2 point) => ((int)MathF.Round(point.X), (int)MathF.Round(point.Y));
    }

    /// <summary>Each keeps its place from its own lower corner, measured in heights of the window, and stays on its own half.</summary>
    public PadCenters FittedTo(Vector2 window)
    {
        if (window == Window) return this;
        float scale = window.Y / Window.Y, half = window.X / 2;
        Vector2 move = new(MathF.Min(Move.X * scale, half - 1), Move.Y * scale);
        Vector2 shoot = new(MathF.Max(window.X - (Window.X - Shoot.X) * scale, half), Shoot.Y * scale);
        return new(move, shoot, window);
    }
}
