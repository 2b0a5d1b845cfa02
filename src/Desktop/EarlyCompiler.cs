using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using Lockstep.Math;
using Lua;

namespace Desktop;

/// <summary>
/// Compiles the game's methods on another core while it starts. Otherwise hundreds of them would be compiled when they
/// are first called, such as at the first blow of a fight, and stop the picture meanwhile.
/// </summary>
internal static class EarlyCompiler
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly
        | BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.Public
        | BindingFlags.NonPublic;

    public static void Begin() =>
        new Thread(Run)
        {
            Name = "Early compiler",
            IsBackground = true,
            Priority = ThreadPriority.BelowNormal,
        }.Start();

    private static void Run()
    {
        try
        {
            foreach (Type type in new[] { typeof(ClientStart), typeof(LFloat), typeof(World), typeof(TableHandle) })
                Compile(type.Assembly);
        }
        catch (Exception exception)
        {
            Log.Info($"Some methods will be compiled when they are called: {exception.Message}");
        }
    }

    private static void Compile(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes().Where(static type => !type.ContainsGenericParameters))
        foreach (MethodBase method in type.GetMembers(Own).OfType<MethodBase>())
        {
            if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
