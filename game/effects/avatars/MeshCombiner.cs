namespace Bravura.Game;

/// <summary>Gathers the steel of a level, once it stands, into a few objects that never move and cost no update.</summary>
public class MeshCombiner
{
    const int MostVertices = 65534; // of one object

    List<ModelRenderer>? MeshesToCombine = [];

    public void AddMeshToCombine(ModelRenderer mesh) => MeshesToCombine?.Add(mesh);

    public void CombineMeshes()
    {
        if (Mode == GameplayMode.SkirmishLevel || !TiltedLook || MeshesToCombine == null) return;
        SceneryRenderer? group = null;
        int vertices = 0;
        foreach (var mesh in MeshesToCombine)
        {
            if (group == null || vertices + mesh.Model.VertexCount > MostVertices)
                (group, vertices) = (Templates.MeshCombiner.Spawn().Need<SceneryRenderer>(), 0);
            group.Add(mesh.Model, mesh.Owner.World);
            mesh.Owner.Active = false;
            vertices += mesh.Model.VertexCount;
        }
        MeshesToCombine = null;
    }

    [Template("Templates/Gameplay/MeshCombiner")]
    static SceneObject Combined() => new("MeshCombiner") { new SceneryRenderer() };
}
