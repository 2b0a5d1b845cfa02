using System.Runtime.CompilerServices;
using Lockstep;

/// <summary>In tests of every build, and in the processes that they start, the simulation changes in its steps alone.</summary>
internal static class WatchedSteps
{
    [ModuleInitializer]
    internal static void Begin() => BetweenSteps.AreWatched = true;
}
