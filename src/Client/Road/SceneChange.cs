using Engine;

/// <summary>Replaces one scene with another, after the caller, such as a button of the old one, is done.</summary>
public static class SceneChange
{
    public static void Restart(this Scene scene) => scene.ReplaceWith(scene.Name);

    /// <summary>
    /// Tells scripts and managers the same as a change of places does, so that the next scene begins like the first one.
    /// </summary>
    public static void ReplaceWith(this Scene scene, string next)
    {
        World world = World.Current;
        world.Posted.Post(() =>
        {
            bool isPlace = GameStatusManager.Instance is { isViewLoaded: true }; // Not one that was opened by itself.
            Guard.Run(scene, static _ => Messenger.Broadcast(MessengerEvents.ON_VIEW_UNLOADED, (object?)null));
            world.Unload(scene);
            world.LoadScene(next);
            if (isPlace)
                Messenger.Broadcast(MessengerEvents.ON_VIEW_LOADED, next);
        });
    }
}
