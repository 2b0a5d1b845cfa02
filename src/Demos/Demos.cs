using Engine;

/// <summary>Scenes that each show one part of the game to developers. The game doesn't refer to them.</summary>
public static class Demos
{
    /// <summary>Lets scenes and templates name the demos' types.</summary>
    public static void AddTo(World world) => world.Types.Add(typeof(Demos).Assembly);
}
