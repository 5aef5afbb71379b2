namespace Bravura.Game;

// Only the richer set of effects shows these (GlobalCommons.newParticleEffectsEnabled). It is not drawn yet.
public partial class EffectsSpawner
{
    public void CreateNewSpawnerExplosionEffect(Vector3 position) { }
    public void CreateBossDeathEffect(Vector3 position) { }
    public void CreateRicochetBounceEffect(Vector3 position) { }
    public void CreateHealEffect(Vector3 position) { }
    public void CreateCoinsExplosionEffect(Vector3 point) { }
    public void CreateUIClickEffect(Vector2 point) { }
}
