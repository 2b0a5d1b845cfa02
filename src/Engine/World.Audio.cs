/*
 * Makes the audio on first use, at the latest during the first Step.
 */
namespace Engine;

public sealed partial class World
{
    public Audio Audio => field ??= new(Clock, Assets);
}
