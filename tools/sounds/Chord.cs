namespace Bravura.Render;

/// <summary>"Am", "F#m7", "Bbmaj7", "Gsus", "Bdim": a root, in half tones from C, and its notes counted from there.</summary>
sealed record Chord(int Root, int[] Tones)
{
    public static Chord Parse(string name)
    {
        int rootLength = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        int root = Notes.Parse(name[..rootLength] + "0") % 12;
        return new(root, name[rootLength..] switch
        {
            "" => [0, 4, 7],
            "m" => [0, 3, 7],
            "dim" => [0, 3, 6],
            "sus" => [0, 5, 7],
            "7" => [0, 4, 7, 10],
            "m7" => [0, 3, 7, 10],
            "maj7" => [0, 4, 7, 11],
            "6" => [0, 4, 7, 9],
            "9" => [0, 4, 7, 14],
            _ => throw new FormatException($"unknown chord '{name}'"),
        });
    }
}
