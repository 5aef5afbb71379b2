namespace Bravura.Game;

/// <summary>Gives linked things one colour.</summary>
public static partial class MetadataItemsColorsAssigner
{
    public const string DefaultColorText = "FF8000";
    public static readonly Color DefaultColor = new(1, 0.5019608f, 0);
    public static readonly string[] Colors = ["00FF00", "FFFF00", "FF0000", "00FFFF", "FF00FF", "FFA0C0", "FFE0A0", "DBB6FF", "8D8DFF"];

    /// <summary>In the order of their ids, each source without a colour takes the next one and hands it to all that it reaches.</summary>
    public static void AssignColors(List<EditorItemMetadata> items)
    {
        foreach (var item in items) item.color = "";
        var byId = items.ToLookup(item => item.id);
        int groups = 0;
        foreach (var source in items.OrderBy(item => item.id))
            if (source is { color: "", targetIds.Count: > 0 }) Spread(Colors[groups++ % Colors.Length], source, byId);
        foreach (var item in items)
            if (item.color == "") item.color = DefaultColorText;
    }

    static void Spread(string color, EditorItemMetadata source, ILookup<int, EditorItemMetadata> byId)
    {
        HashSet<EditorItemMetadata> reached = [source]; // links may run in a circle
        var waiting = new Stack<EditorItemMetadata>(reached);
        while (waiting.TryPop(out var item))
        {
            item.color = color;
            foreach (var target in (item.targetIds ?? []).SelectMany(id => byId[id]))
                if (reached.Add(target)) waiting.Push(target);
        }
    }
}
