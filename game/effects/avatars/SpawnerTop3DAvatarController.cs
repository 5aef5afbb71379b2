namespace Bravura.Game;

/// <summary>What stands on a spawner's plate in the tilted look, whole or broken.</summary>
public class SpawnerTop3DAvatarController : Component
{
    ModelRenderer? top, brokenTop;

    /// <param name="spawnerId">The spawner's level, 1 to 11.</param>
    public void Initialize(int spawnerId)
    {
        top = Templates.AllSpawners[spawnerId - 1].Spawn(Owner).Need<ModelRenderer>();
        brokenTop = Templates.AllBrokenSpawners[spawnerId - 1].Spawn(Owner).Need<ModelRenderer>();
        brokenTop.Owner.Active = false;
    }

    public void SetBrokenSprite() => (top!.Owner.Active, brokenTop!.Owner.Active) = (false, true);

    public void SetFlash(bool flash) => top!.Flash = brokenTop!.Flash = flash;
}
