using System.Globalization;
using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)] // there is one game in the process

namespace Bravura.Tests;

static class TestSetup
{
    /// <summary>No test inherits the system's language or touches the player's own files, not even one that forgets to reset the game.</summary>
    [ModuleInitializer]
    internal static void Prepare()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = new("en-US");
        Device.Language = SystemLanguage.English;
        GameLoop.Reset();
        FirstValues.PutBack();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => GameLoop.Reset(); // deletes the last test's data folder
    }
}
