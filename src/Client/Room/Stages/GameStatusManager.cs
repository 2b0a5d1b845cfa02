/*
 * Turns messages about views and loading into flags that can be polled through the shared
 * instance. Three of the messages set one flag each, which stays set until an unloaded view or a
 * direct reset clears them all.
 */
using Engine;

/// <summary>The loading progress of the current scene.</summary>
public class GameStatusManager : Component
{
    public static GameStatusManager? Instance => Living<GameStatusManager>.Instance;

    public bool isViewLoaded { get; private set; }
    public bool isLoadingCompleted { get; private set; }
    public bool isEnteredScene { get; private set; }

    public void OnViewLoaded(string viewType) => isViewLoaded = true;

    /// <summary>
    /// The argument isn't checked, so unloading any view also forgets that loading completed and
    /// the scene was entered.
    /// </summary>
    public void OnViewUnloaded(object? view) => ResetStatus();

    public void OnLoadingComplated() => isLoadingCompleted = true;

    public void OnEnterScene() => isEnteredScene = true;

    public void ResetStatus() => isViewLoaded = isLoadingCompleted = isEnteredScene = false;

    protected override void OnCreated()
    {
        Living<GameStatusManager>.Instance = this;
        this.Listen<string>(MessengerEvents.ON_VIEW_LOADED, OnViewLoaded);
        this.Listen<object?>(MessengerEvents.ON_VIEW_UNLOADED, OnViewUnloaded);
        this.Listen(MessengerEvents.LOADING_COMPLETED, OnLoadingComplated);
        this.Listen(MessengerEvents.ON_ENTER_SCENE, OnEnterScene);
    }
}
