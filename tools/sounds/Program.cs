using System.Collections.Concurrent;
using Bravura.Render;

// Bravura.Render RECIPES OUTPUT   makes the recordings that are missing or older than their recipe
// Bravura.Render RECIPES          names the notes of the songs that rub against their chord
var jobs = new List<(string Name, DateTime Changed, Func<byte[]> Render)>();
var renderer = File.GetLastWriteTimeUtc(typeof(Song).Assembly.Location);
foreach (string text in Directory.EnumerateFiles(args[0], "*.txt").Order())
{
    string name = Path.GetFileNameWithoutExtension(text);
    var changed = File.GetLastWriteTimeUtc(text);
    if (changed < renderer) changed = renderer;
    try
    {
        if (name == "effects")
            jobs.AddRange(Recipe.ParseSounds(File.ReadAllText(text)).Select(sound =>
                ($"Sounds/{sound.Name}.qoa", changed, (Func<byte[]>)(() => QoaWriter.Write(Synth.Render(sound), channels: 1)))));
        else
        {
            var song = Song.Parse(File.ReadAllText(text));
            if (args.Length == 1)
                foreach (string clash in song.Clashes()) Console.WriteLine($"{name}: {clash}");
            jobs.Insert(0, ($"Music/{name}.qoa", changed, () => QoaWriter.Write(Band.Play(song), channels: 2))); // they take longest: first
        }
    }
    catch (FormatException e)
    {
        Console.Error.WriteLine(text + e.Message);
        return 1;
    }
}
if (args.Length == 1) return 0;

string output = args[1];
Directory.CreateDirectory(output);
foreach (string old in Directory.EnumerateFiles(output, "*.qoa", SearchOption.AllDirectories))
    if (!jobs.Exists(job => Path.GetFullPath(job.Name, Path.GetFullPath(output)) == Path.GetFullPath(old))) File.Delete(old);
Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), job =>
{
    string file = Path.Combine(output, job.Name);
    if (File.Exists(file) && File.GetLastWriteTimeUtc(file) > job.Changed) return;
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    string unfinished = $"{file}.{Environment.ProcessId}"; // an interrupted build leaves no half sound behind
    File.WriteAllBytes(unfinished, job.Render());
    File.Move(unfinished, file, overwrite: true);
});
return 0;
