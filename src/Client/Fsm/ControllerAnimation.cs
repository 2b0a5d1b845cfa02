using Engine;

namespace Vantrel;

/// <summary>The same for an animator that sits somewhere on the figure, always with the authored time.</summary>
public class ControllerAnimation : ControllerAnimationCallback
{
    protected override float GetTransitionTime(AIAnimationState a) => a.transitionTime;

    protected override Animator? FindAnimator() =>
        SceneObject.GetComponentInChildren<Animator>() ?? SceneObject.GetComponentInParent<Animator>();
}
