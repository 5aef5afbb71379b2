using System.Reflection;
using System.Runtime.CompilerServices;

namespace Bravura.Engine;

/// <summary>Does slow first-time work ahead, on other threads: else the first level and the first fight would stutter.</summary>
public static class Warmup
{
    /// <summary>Compiles all methods, which .NET would else do at the first call of each. Runs nothing, not even static initialisers.</summary>
    public static void CompileInBackground(params Assembly[] assemblies) => Array.ForEach(assemblies, one => InBackground(() => Compile(one)));

    /// <summary>Prepares reading and writing these records as JSON: the first time is slow.</summary>
    public static void StudyInBackground(params Type[] records) => InBackground(() => Array.ForEach(records, Json.Study));

    /// <summary>Prepares the letters' shapes: the first text in each weight is slow.</summary>
    public static void MakeLettersInBackground() => InBackground(() =>
    {
        Thread.Sleep(2000); // until the main menu is there: loading it needs all cores
        OwnFace.MakeAllLetters();
    });

    static void InBackground(ThreadStart work) =>
        new Thread(work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Warmup" }.Start();

    static void Compile(Assembly assembly)
    {
        const BindingFlags all = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;
        try
        {
            foreach (var type in assembly.GetTypes().Where(type => !type.IsSubclassOf(typeof(Delegate)))) // PrepareMethod throws on delegates
                foreach (var method in type.GetMembers(all).OfType<MethodBase>())
                    if (!method.IsAbstract && !type.ContainsGenericParameters && !method.ContainsGenericParameters)
                        RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception)
        {
            // No harm: what is left is compiled when it is called.
        }
    }
}
