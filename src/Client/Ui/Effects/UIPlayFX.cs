using Engine;

/// <summary>Plays an effect over a widget, between two moments of its object's life or at an event.</summary>
public class UIPlayFX : Component
{
    private Remembered<SceneObject> fxInstance;
    private int latestPlay;

    public string fxName = "";

    /// <summary>The z coordinate in the world at which the effect plays.</summary>
    public float fxDepth = 10f;

    /// <summary>The widget; if it is null, this component's own object is used.</summary>
    public SceneObject? uiObject;

    /// <summary>Whether the effect moves with the widget.</summary>
    public bool follow;

    public Conditon startCondition = Conditon.OnEnable;
    public Conditon stopCondition = Conditon.OnDisable;

    /// <summary>The event that plays the effect on <see cref="Conditon.OnEvent"/>.</summary>
    public string eventName = "";

    public enum Conditon
    {
        None,
        OnEnable,
        OnDisable,
        OnStart,
        OnDestroy,
        OnEvent,
    }

    public void Check(Conditon con)
    {
        if (con == startCondition)
            Play();
        if (con == stopCondition)
            Stop();
    }

    /// <summary>Stops the effect first if it is still playing.</summary>
    public void Play()
    {
        if (string.IsNullOrEmpty(fxName))
            return;
        Stop();
        int play = latestPlay;
        UIUtils.PlayUIFX(
            fxName,
            UIUtils.PlaneAt(fxDepth),
            uiObject.OrNone() ?? SceneObject,
            follow,
            effect =>
            {
                if (play == latestPlay)
                    fxInstance = effect;
                else
                    UIUtils.StopUIFX(effect); // It was stopped while it was loading.
            }
        );
    }

    public void Stop()
    {
        latestPlay++;
        UIUtils.StopUIFX(fxInstance.OrNone());
        fxInstance = null;
    }

    protected override void OnCreated()
    {
        if (startCondition == Conditon.OnEvent)
            this.Listen(eventName, Play);
    }

    protected override void OnEnabled() => Check(Conditon.OnEnable);

    protected override void OnStart() => Check(Conditon.OnStart);

    protected override void OnDisabled() => Check(Conditon.OnDisable);

    protected override void OnDestroyed() => Check(Conditon.OnDestroy);
}
