using System.Reflection;

namespace Engine;

/// <summary>A call of a component's public method without parameters, which can be stored in data files.</summary>
public record struct Call
{
    public Component? Target;
    public string? Method;

    public readonly void Run()
    {
        if (!Target.IsAlive() || string.IsNullOrEmpty(Method))
            return;
        MethodInfo? method = Target.GetType().GetMethod(Method, Type.EmptyTypes);
        if (method == null)
            Log.Warning($"{Target} has no method {Method}() to be called");
        else
            NestedCalls.Run(Target, method, static (target, method) => method.Invoke(target, null));
    }

    public static void RunAll(Call[] calls)
    {
        foreach (Call call in calls)
            call.Run();
    }
}
