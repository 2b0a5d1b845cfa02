using System.Runtime.CompilerServices;
using Lockstep;

/// <summary>
/// Reports changes of the simulation outside its steps, in tests of every build and the processes that they start.
/// </summary>
internal static class WatchedSteps
{
    [ModuleInitializer]
    internal static void Begin() => BetweenSteps.AreWatched = true;
}
