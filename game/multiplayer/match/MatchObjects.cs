namespace Bravura.Game;

/// <summary>What code needs that works both alone and in a match, where each shared thing obeys one game and all others show a copy.</summary>
public static class MatchObjects
{
    /// <summary>In the tilted look other players' shots are drawn at the height of a barrel.</summary>
    const float PerspectiveModeNetworkEffectsHeight = -0.8f;
    const float Farthest = 1000; // beyond any map

    /// <summary>Effects can be shown, even if the level is not complete yet. Other players' objects may arrive before that, in the lobby.</summary>
    public static bool SceneIsReady => GameplayCommons.instance is { InitComplete: true, playersTankController: not null };

    /// <summary>Outside a match, the template of the current look. In a match always the tilted one, in all games, as an object of this player.</summary>
    public static SceneObject Spawn(TemplateInfo flat, TemplateInfo tilted, Vector3 at, float rotation = 0, SceneObject? parent = null) =>
        Session != null
            ? Netplay.Spawn(tilted.TemplatePath, at, rotation, parent: parent)
            : Templates.ForLook(flat, tilted).Spawn(at, rotation, parent);

    /// <summary>Another game decides what becomes of it, for now: the room's things obey whoever is master.</summary>
    public static bool IsCopy(this SceneObject it) => it.Get<NetView>() is { IsMine: false };

    /// <summary>For tanks and their shots, which never change hands.</summary>
    public static bool IsRivals(this SceneObject it) => it.Get<NetView>() is { Player: not { IsLocal: true } };

    /// <summary>For a copy that is being destroyed: has the game that it obeys ended it? Else this game has left the room or the scene.</summary>
    public static bool EndsInPlay => Netplay.InRoom && SceneIsReady;

    /// <summary>Destroys it here and, if it is shared and obeys this game, in all others.</summary>
    public static void DestroyEverywhere(this SceneObject it)
    {
        it.Get<NetView>()?.DestroyForAll();
        it.Destroy();
    }

    public static Vector3 AtBarrelHeight(this Vector2 point) => point.AtZ(TiltedLook ? PerspectiveModeNetworkEffectsHeight : 0);

    // --- checks of what others send ---

    public static bool IsInWorld(this Vector2 point) => point.Length() <= Farthest;

    /// <summary>Could a weapon have drawn this line? It has two points or more, and no stretch is longer than the weapon's reach.</summary>
    public static bool IsLine(Vector2[] points, int mostPoints, float reach)
    {
        if (points.Length < 2 || points.Length > mostPoints || !points[0].IsInWorld()) return false;
        for (int i = 1; i < points.Length; i++)
            if (Vector2.Distance(points[i - 1], points[i]) > reach + 1) return false; // a barrel may have moved on since the shot
        return true;
    }

    public static bool IsDamage(float amount) => float.IsFinite(amount) && amount >= 0;

    public static bool IsPlayersWeapon(int weapon) =>
        Enum.IsDefined((WeaponTypes)weapon) && !PlayerBalance.PlayerUnavailableWeaponIndexesList.Contains(weapon);
}
