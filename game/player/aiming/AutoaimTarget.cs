namespace Bravura.Game;

/// <summary>What auto-aim aims at: an enemy, a spawner or, if tapped, an obstacle.</summary>
public class AutoaimTarget
{
    Component? target;
    bool targetChangeFlag;

    public void SetTarget(Component? target)
    {
        targetChangeFlag |= this.target != target;
        this.target = target;
    }

    /// <summary>None once the target is gone.</summary>
    public Vector3? Position
    {
        get
        {
            var it = target is EnemyTankController tank ? tank.TankBase : target?.Owner;
            if (target.IsAlive() && it.IsAlive()) return it.Position;
            SetTarget(null);
            return null;
        }
    }

    /// <summary>Has it changed since the last question?</summary>
    public bool CheckTargetChangeFlag()
    {
        bool changed = targetChangeFlag;
        targetChangeFlag = false;
        return changed;
    }
}
