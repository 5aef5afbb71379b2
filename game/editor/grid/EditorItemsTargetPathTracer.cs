namespace Bravura.Game;

/// <summary>Dots that stream from a thing to one that it acts on.</summary>
public class EditorItemsTargetPathTracer
{
    const float DotsDistance = 100, Speed = 200; // canvas units, and those per second

    readonly List<Rect> dots = [];
    readonly Vector2 from, to;

    EditorItemsTargetPathTracer(Vector2 from, Vector2 to) => (this.from, this.to) = (from, to);

    public static EditorItemsTargetPathTracer InitNew(EditorItem from, EditorItem to)
    {
        var tracer = new EditorItemsTargetPathTracer(from.AnchoredPosition, to.AnchoredPosition);
        float count = MathF.Ceiling(Vector2.Distance(tracer.from, tracer.to) / DotsDistance);
        for (int i = 0; i < count; i++)
        {
            var dot = Templates.LevelItemTargetTracerDot.Spawn(from.Owner.Parent!).Need<Rect>();
            tracer.dots.Add(dot);
            tracer.Send(dot, Vector2.Lerp(tracer.from, tracer.to, i / count));
        }
        return tracer;
    }

    void Send(Rect dot, Vector2 start)
    {
        if (!dot.IsAlive()) return;
        dot.Position = start;
        dot.MoveTo(to, Vector2.Distance(start, to) / Speed).Ease(Ease.Linear).Then(() => Send(dot, from));
    }

    public void DestroyTracer()
    {
        foreach (var dot in dots) dot.Owner.Destroy();
    }

    [Template("Templates/UI/Editor/LevelItemTargetTracerDot")]
    static SceneObject Dot() =>
        new("LevelItemTargetTracerDot") { new Rect("TL", 0, 0, 15, 15), Looks.Decor("Dot", new("all", 0, 0, 7, 7), "path-dot") };
}
