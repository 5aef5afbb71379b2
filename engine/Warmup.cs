using System.Reflection;
using System.Runtime.CompilerServices;

namespace Bravura.Engine;

/// <summary>The first call of a method waits until it is compiled. Doing that ahead saves the first level and the first fight their stutter.</summary>
public static class Warmup
{
    /// <summary>Runs nothing of what it compiles, not even static initialisers.</summary>
    public static void CompileInBackground(params Assembly[] assemblies) => Array.ForEach(assemblies, one => InBackground(() => Compile(one)));

    /// <summary>The first reading or writing of a record as JSON waits likewise.</summary>
    public static void StudyInBackground(params Type[] records) => InBackground(() => Array.ForEach(records, Json.Study));

    /// <summary>So does the first text in each weight.</summary>
    public static void MakeLettersInBackground() => InBackground(() =>
    {
        Thread.Sleep(2000); // until the menu stands: it needs all cores
        OwnFace.MakeAllLetters();
    });

    static void InBackground(ThreadStart work) =>
        new Thread(work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Warmup" }.Start();

    static void Compile(Assembly assembly)
    {
        const BindingFlags all = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;
        try
        {
            foreach (var type in assembly.GetTypes().Where(type => !type.IsSubclassOf(typeof(Delegate)))) // those throw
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
