using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>Shows many models that never move, each at its own place in the world and in its own paint.</summary>
public sealed class SceneryRenderer : Renderer
{
    readonly List<(Model Model, Matrix4x4 World)> pieces = [];

    public void Add(Model model, Matrix4x4 world) => pieces.Add((model, world));

    private protected override void Record(Pass pass, in Look look)
    {
        if (!pass.Tilted) return;
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (!pass.Solids.Shows(piece.Model, piece.World)) continue;
            int paint = ToneSheet.Row(piece.Model.Paint);
            pass.Solids.Add(piece.Model, piece.World, new(paint, paint, look.Flash, look.Tint.A, Frame: 0, Face: null, Shadow: true));
        }
    }
}
