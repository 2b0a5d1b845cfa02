namespace Engine;

/// <summary>
/// Ends circles of calls that assets have set, such as a button that clicks itself, before they overflow the stack.
/// </summary>
internal static class NestedCalls
{
    private const int MaxDepth = 100;

    private static int depth;

    /// <summary>Set until the first call has returned: in a circle, each call may lead to several others.</summary>
    private static bool isCircle;

    public static void Run<T, TArgument>(T part, TArgument argument, Action<T, TArgument> call)
    {
        if (depth == MaxDepth && !isCircle)
        {
            isCircle = true;
            Log.Warning($"{part} is called in a circle");
        }
        if (isCircle)
            return;
        depth++;
        Guard.Run(part, argument, call);
        if (--depth == 0)
            isCircle = false;
    }
}
