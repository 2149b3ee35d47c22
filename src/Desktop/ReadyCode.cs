using System.Reflection;
using System.Runtime.CompilerServices;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Desktop;

/// <summary>Compiles the game's code beside its first frames. Otherwise each screen halts when it opens for the first time.</summary>
static class ReadyCode
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Assembly[] game = [typeof(GameProcess).Assembly, typeof(GameHost).Assembly, typeof(RoutineTaskManager).Assembly];

    public static void Begin() => new Thread(static () => Log.Guard(Compile, "compiling ahead")) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();

    /// <summary>Nothing is run by that, and what is generic waits until it is known for what.</summary>
    static void Compile()
    {
        foreach (var type in game.SelectMany(static part => part.GetTypes()))
        {
            if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) continue;
            foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
                if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
