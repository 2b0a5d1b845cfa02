/*
 * Turns messenger events into flags that can be polled later, even by conditions created after the
 * event was sent. The manager registers itself and its listeners on creation and removes the
 * listeners on destruction. Each flag stays set until a view is unloaded or ResetStatus is called,
 * which clears all of them together.
 */
using Engine;

/// <summary>How far the current scene has come.</summary>
public class GameStatusManager : Component
{
    public static GameStatusManager? Instance => Living<GameStatusManager>.Instance;

    public bool isViewLoaded { get; private set; }
    public bool isLoadingCompleted { get; private set; }
    public bool isEnteredScene { get; private set; }

    public void OnViewLoaded(string viewType) => isViewLoaded = true;

    /// <summary>
    /// Whichever view is unloaded, the argument is ignored and the scene counts as neither loaded
    /// nor entered until the events arrive again.
    /// </summary>
    public void OnViewUnloaded(object? view) => ResetStatus();

    public void OnLoadingComplated() => isLoadingCompleted = true;

    public void OnEnterScene() => isEnteredScene = true;

    public void ResetStatus() => isViewLoaded = isLoadingCompleted = isEnteredScene = false;

    protected override void OnCreated()
    {
        Living<GameStatusManager>.Instance = this;
        Messenger.AddListener<string>(MessengerEvents.ON_VIEW_LOADED, OnViewLoaded);
        Messenger.AddListener<object?>(MessengerEvents.ON_VIEW_UNLOADED, OnViewUnloaded);
        Messenger.AddListener(MessengerEvents.LOADING_COMPLETED, OnLoadingComplated);
        Messenger.AddListener(MessengerEvents.ON_ENTER_SCENE, OnEnterScene);
    }

    protected override void OnDestroyed()
    {
        // Must mirror the registrations in OnCreated; a listener left behind would still be called
        // after the manager is destroyed.
        Messenger.RemoveListener<string>(MessengerEvents.ON_VIEW_LOADED, OnViewLoaded);
        Messenger.RemoveListener<object?>(MessengerEvents.ON_VIEW_UNLOADED, OnViewUnloaded);
        Messenger.RemoveListener(MessengerEvents.LOADING_COMPLETED, OnLoadingComplated);
        Messenger.RemoveListener(MessengerEvents.ON_ENTER_SCENE, OnEnterScene);
    }
}
