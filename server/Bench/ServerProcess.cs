using System.Diagnostics;

namespace Bravura.Server;

/// <summary>This program once more, as a process of its own: to be measured, or to be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    /// <summary>The line in which a server tells its address begins with this.</summary>
    internal const string Ready = "Serving at ";

    readonly Process process;

    public string Address { get; }
    public TimeSpan ProcessorTime => process.TotalProcessorTime;

    /// <summary>Returns when it serves. It has only the database that is named here, never that of the environment.</summary>
    public ServerProcess(string[] arguments, string? postgres = null)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(ServerProcess).Assembly.Location, .. arguments]) { RedirectStandardOutput = true };
        start.Environment["BRAVURA_POSTGRES"] = postgres;
        process = Process.Start(start)!;
        string? line;
        do line = process.StandardOutput.ReadLine() ?? throw new IOException("The server ended before it served");
        while (!line.StartsWith(Ready));
        Address = line[Ready.Length..];
        new Thread(() => process.StandardOutput.ReadToEnd()) { IsBackground = true }.Start(); // a full pipe would stop it
    }

    /// <summary>Without any warning.</summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
    }
}
