namespace Bravura.Game;

/// <summary>Throws a shooter's beam back, from those of its colliders that are tagged as a mirror.</summary>
public class LaserMirrorController : ComponentWithMetadata
{
    public override void Init(EditorItemMetadata metadata)
    {
        base.Init(metadata);
        Owner.SetupMovableLevelItem(metadata);
    }

    public void DisableColliders() => Owner.GetAllBelow<Collider>().ForEach(collider => collider.Enabled = false);
}
