using Engine;

namespace Vantrel;

/// <summary>Also finds an animator on a child or parent, and always cross-fades in the authored time.</summary>
public class ControllerAnimation : ControllerAnimationCallback
{
    protected override float GetTransitionTime(AIAnimationState a) => a.transitionTime;

    protected override Animator? FindAnimator() =>
        SceneObject.GetComponentInChildren<Animator>() ?? SceneObject.GetComponentInParent<Animator>();
}
