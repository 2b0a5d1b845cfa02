using Engine;
using Lockstep.Math;

/// <summary>How a state plays one animation.</summary>
public class AIAnimationState : Component
{
    /// <summary>The name of the clip, or of a state of the animator.</summary>
    public string name = "Untitled";

    [Unread]
    public int startFrame;

    [Unread]
    public int endFrame;

    /// <summary>The playback speed. It also scales the frames that the simulation counts.</summary>
    public LFloat speed = LFloat.one;

    /// <summary>Seconds that the animation lasts for the simulation, whatever the clip's length.</summary>
    public LFloat length;
    public WrapMode animationWrapMode;

    /// <summary>
    /// An <see cref="Animator"/> cross-fades into this animation only if this is set, or <see cref="crossFadeOut"/> of
    /// the previous one. Otherwise it goes on with what it plays.
    /// </summary>
    public bool crossFadeIn;
    public bool crossFadeOut;
    public float transitionTime = 0.2f;
    public bool specifyTransitionTime;

    /// <summary>Seconds in which a clip fades in. The state ends that long before <see cref="length"/>.</summary>
    public LFloat defaultTransitionTime = 0.2f;

    public override string ToString() => name;
}
