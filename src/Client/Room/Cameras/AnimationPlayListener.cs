using Engine;

/// <summary>Tells when an animation has stopped.</summary>
public class AnimationPlayListener : Component
{
    private string animationName = "";
    private Action<string>? onCompleted;

    /// <summary>The player of the clips; where none is given, the one on the same object.</summary>
    public ClipPlayer? animatiom;

    /// <summary>The callback gets the animation's name, once. It takes the place of an earlier one.</summary>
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
