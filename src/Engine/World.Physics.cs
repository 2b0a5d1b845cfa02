/*
 * Gives each world its own physics, run after the components' fixed-step calls and before routines
 * resume.
 */
namespace Engine;

public sealed partial class World
{
    public Physics Physics { get; } = new();
}
