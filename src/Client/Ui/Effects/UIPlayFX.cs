using Engine;

/// <summary>Plays an effect over a widget, from one moment of its life to another or when an event is sent.</summary>
public class UIPlayFX : Component
{
    private PlayedFX fxInstance;
    private int latestPlay;

    public string fxName = "";

    /// <summary>How far into the picture the effect plays, from the middle of the world.</summary>
    public float fxDepth = 10f;

    /// <summary>The widget; null for the one beside this.</summary>
    public SceneObject? uiObject;

    /// <summary>The effect stays with the widget when that moves.</summary>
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

    /// <summary>Ends the effect that plays before it begins anew.</summary>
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
                var played = new PlayedFX(effect);
                if (play == latestPlay)
                    fxInstance = played;
                else
                    played.Stop(); // Nobody wants it any more.
            }
        );
    }

    public void Stop()
    {
        latestPlay++;
        fxInstance.Stop();
        fxInstance = default;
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
