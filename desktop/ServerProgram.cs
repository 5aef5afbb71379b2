using System.Diagnostics;
using Bravura.Protocol;

namespace Bravura.Desktop;

/// <summary>Where the server comes from: a published game has it beside it, in a checkout it is built when it is needed.</summary>
static class ServerProgram
{
    static readonly TimeSpan longestBuild = TimeSpan.FromMinutes(3);

    /// <summary>Throws if there is none to be had.</summary>
    public static async Task<Process> Start(params string[] arguments)
    {
        string beside = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Bravura.Server.exe" : "Bravura.Server");
        if (File.Exists(beside)) return Run(beside, arguments);

        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above != null; above = above.Parent)
            if (File.Exists(Path.Combine(above.FullName, "server", "Server.csproj"))) return Run("dotnet", [await Build(above.FullName), .. arguments]);
        throw new FileNotFoundException($"{beside} is missing");
    }

    /// <summary>Only if something has changed. The lock and the stamp are those of ./serve.</summary>
    static async Task<string> Build(string checkout)
    {
        string project = Path.Combine(checkout, "server"), stamp = Path.Combine(project, "obj", "built");
        string program = Path.Combine(project, "bin", "Release", "net10.0", "Bravura.Server.dll");
        string[] sources = [.. Directory.GetFiles(checkout, "*.props"), .. SourcesIn(project), .. SourcesIn(Path.Combine(checkout, "protocol"))];
        bool IsCurrent() => File.Exists(program) && sources.Max(File.GetLastWriteTimeUtc) <= File.GetLastWriteTimeUtc(stamp);
        if (IsCurrent()) return program; // in another user's checkout, the lock could not even be opened

        using var turn = await FileLock.Take(Path.Combine(project, "obj", "building"), longestBuild)
            ?? throw new IOException("Another build of it does not end");
        if (IsCurrent()) return program;

        // Helpers that stay for the next build would keep the pipes open.
        using var build = Run("dotnet", ["build", project, "-c", "Release", "-v", "q", "--nologo", "--disable-build-servers"]);
        string[] said = await Task.WhenAll(build.StandardOutput.ReadToEndAsync(), build.StandardError.ReadToEndAsync());
        await build.WaitForExitAsync();
        if (build.ExitCode != 0) throw new IOException($"It cannot be built:\n{string.Concat(said).Trim()}");
        File.WriteAllText(stamp, "");
        File.SetLastWriteTimeUtc(stamp, DateTime.UtcNow);
        return program;
    }

    static IEnumerable<string> SourcesIn(string folder) => Directory.GetFiles(folder)
        .Concat(Directory.GetDirectories(folder).Where(inner => Path.GetFileName(inner) is not ("bin" or "obj")).SelectMany(SourcesIn));

    /// <summary>It may outlive the game, so it must not hold the game's terminal or pipes.</summary>
    static Process Run(string program, string[] arguments) => Process.Start(new ProcessStartInfo(program, arguments)
    {
        RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
    })!;
}
