using static Bravura.Game.MetadataItemsColorsAssigner;
using static Bravura.Game.PlayersTankController;

namespace Bravura.Game;

/// <summary>Hull and turret of any tank in the tilted look: the player's, another player's, an enemy's, one behind the menus.</summary>
public sealed class TankAvatars(ThreeDimensionalAvatarController hull, TankTurret3DAvatarController turret)
{
    const int HullColorSlot = 1, TurretColorSlot = 0;
    const float TurretOnHull = -62 / Sprite.UnitsPerWorld, HigherOnBoss = 0.1f;

    static readonly Color burnt = Color.Parse("#5a4a66");

    public ThreeDimensionalAvatarController Hull => hull;
    public TankTurret3DAvatarController Turret => turret;

    /// <summary>For the templates of turrets.</summary>
    public static SceneObject NewTurret(bool boss) => new(boss ? Avatars.OfBoss : Avatars.Usual, z: TurretOnHull - (boss ? HigherOnBoss : 0))
    {
        new Non3DModeObjectsRemover(), new TankTurret3DAvatarController { bossMode = boss },
    };

    /// <summary>Keeps either the usual avatars of these two or those of a boss. None in the flat look.</summary>
    public static TankAvatars? Of(SceneObject hull, SceneObject turret, bool boss = false)
    {
        if (!TiltedLook) return null;
        return new(Keep(hull).Need<ThreeDimensionalAvatarController>(), Keep(turret).Need<TankTurret3DAvatarController>());

        SceneObject Keep(SceneObject part)
        {
            var (usual, ofBoss) = (part.Need(Avatars.Usual), part.Child(Avatars.OfBoss));
            if (ofBoss == null) return usual;
            (boss ? usual : ofBoss).Destroy();
            return boss ? ofBoss : usual;
        }
    }

    public void SetVisibilityState(AvatarVisibilityState state)
    {
        hull.SetVisibilityState(state);
        turret.SetVisibilityState(state);
    }

    public void SetFlash(bool flash)
    {
        hull.UpdateMaterials(flash);
        turret.SetTurretFlash(flash);
    }

    // --- players ---

    /// <summary>Also mends a wreck.</summary>
    public void ShowPlayersHull(Color color) => ShowHull("player-hull", color);

    public void ShowPlayersWreck()
    {
        hull.FlushCustomMaterials();
        ShowHull("player-hull-wreck", burnt);
    }

    void ShowHull(string model, Color color)
    {
        hull.Renderer.Model = Model.Need(model);
        hull.AssignCustomMaterial(GetMaterialForColor(color), HullColorSlot);
    }

    public void ShowPlayersWeapon(WeaponTypes weapon, Color color, bool doBounce)
    {
        turret.playerMode = true;
        turret.UpdateTurretType(weapon, doBounce);
        turret.AssignCustomMaterial(GetMaterialForColor(color), TurretColorSlot);
    }

    // --- foes ---

    /// <summary>With that weapon or, if none is named, with any that suits the menus.</summary>
    public void ShowFoe(WeaponTypes? weapon, bool tower = false)
    {
        var shown = turret.UpdateTurretType(weapon, doBounce: false);
        var row = EnemyWeapons.Rows[shown];
        var trim = Color.Parse(GlobalCommons.UseGlossyShader ? row.GlossyTrim : row.Trim);
        turret.AssignCustomMaterial(GetMaterialForColor(trim), TurretColorSlot);
        if (tower) return; // its base is the same for all weapons
        hull.Renderer.Paint = shown.PictureName();
        ShowHull($"{(turret.bossMode ? "boss" : "enemy")}-hull-{row.Hull}", trim);
    }
}
