using Engine;

namespace Vantrel;

/// <summary>Finds its animator anywhere on the figure, and always takes the authored time.</summary>
public class ControllerAnimation : ControllerAnimationCallback
{
    protected override float GetTransitionTime(AIAnimationState a) => a.transitionTime;

    protected override Animator? FindAnimator() =>
        SceneObject.GetComponentInChildren<Animator>() ?? SceneObject.GetComponentInParent<Animator>();
}
