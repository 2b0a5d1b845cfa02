using Engine;

/// <summary>
/// Posts work to the main thread, where all game logic runs. Posted work runs in order, at two points of every frame;
/// see <see cref="PostedWork"/>. A long-lived object such as a connection keeps the <see cref="World.Posted"/> of its
/// own world and posts there, so that late results don't reach the next world.
/// </summary>
public class DispatcherEx : Component
{
    /// <summary>Runs an action on the main thread, from any thread. Drops it once the game has ended.</summary>
    public static void RunOnMainThread(Action action)
    {
        if (World.Exists)
            World.Current.Posted.Post(action);
    }
}
