using Engine;

/// <summary>Tells when an animation has stopped.</summary>
public class AnimationPlayListener : Component
{
    public ClipPlayer? animatiom;

    /// <summary>The callback gets the animation's name, once.</summary>
    public void Listen(string name, Action<string>? callback) { }
}
