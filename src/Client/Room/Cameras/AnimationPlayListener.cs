using Engine;

/// <summary>Calls back when an animation has stopped.</summary>
public class AnimationPlayListener : Component
{
    private string animationName = "";
    private Action<string>? onCompleted;

    /// <summary>If null, the player on the same object is used.</summary>
    public ClipPlayer? animatiom;

    /// <summary>The callback is called once, with the animation's name. It replaces an earlier one.</summary>
    public void Listen(string name, Action<string>? callback)
    {
        animationName = name;
        onCompleted = callback;
    }

    protected override void OnCreated() => animatiom ??= GetComponent<ClipPlayer>();

    protected override void OnFrame()
    {
        if (onCompleted != null && animatiom.OrNone()?.IsPlaying(animationName) == false)
            OnCompleted();
    }

    private void OnCompleted()
    {
        Action<string>? completed = onCompleted;
        onCompleted = null;
        completed?.Invoke(animationName);
    }
}
