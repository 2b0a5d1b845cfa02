using Engine;

/// <summary>
/// Hands work to the main thread, where all game logic runs. What is posted runs in its order at two places of every
/// frame; see <see cref="PostedWork"/>. Who works on for long, such as a connection, keeps the <see cref="World.Posted"/>
/// of its own world and posts there, so that nothing late reaches the next one.
/// </summary>
public class DispatcherEx : Component
{
    /// <summary>Does work on the main thread, for any thread. When the game has ended, nothing is left to run it.</summary>
    public static void RunOnMainThread(Action action)
    {
        if (World.Exists)
            World.Current.Posted.Post(action);
    }
}
