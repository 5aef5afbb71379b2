namespace Bravura.Game;

// Only the richer set of effects shows these (GlobalCommons.newParticleEffectsEnabled).
// TODO: draw the richer set
public partial class EffectsSpawner
{
    public void CreateNewSpawnerExplosionEffect(Vector3 position) { }
    public void CreateBossDeathEffect(Vector3 position) { }
    public void CreateRicochetBounceEffect(Vector3 position) { }
    public void CreateHealEffect(Vector3 position) { }
    public void CreateCoinsExplosionEffect(Vector3 point) { }
    public void CreateUIClickEffect(Vector2 point) { }
}
