using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)] // there is one game in the process

namespace Bravura.Tests;

static class TestSetup
{
    /// <summary>No test ever touches the player's own files, not even one that forgets to reset the game.</summary>
    [ModuleInitializer]
    internal static void UseOwnFolder()
    {
        GameLoop.Reset();
        FirstValues.PutBack();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => GameLoop.Reset(); // deletes the last one
    }
}
