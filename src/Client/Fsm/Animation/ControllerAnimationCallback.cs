/*
 * Finds an animator on creation and cross-fades it when the state machine reports a different
 * animation. Subclasses can override where the animator comes from and how long a fade takes.
 */
using Engine;

/// <summary>Shows the animations of a state machine with an animator.</summary>
public class ControllerAnimationCallback : Component
{
    private const float UsualTransitionTime = 0.2f;

    private Animator? animator;
    private AIAnimationState? previous;

    public void OnAnimationState(AIAnimationState? a)
    {
        if (a == null || a == previous)
            return;
        if (a.crossFadeIn || previous is { crossFadeOut: true })
            animator.OrNone()?.CrossFade(a.name, GetTransitionTime(a));
        // Remembered even if no fade took place, so the crossFadeOut of a skipped animation still
        // counts for the next one.
        previous = a;
    }

    protected virtual float GetTransitionTime(AIAnimationState a) =>
        a.specifyTransitionTime ? a.transitionTime : UsualTransitionTime;

    protected virtual Animator? FindAnimator() => GetComponent<Animator>();

    protected override void OnCreated()
    {
        animator = FindAnimator();
        if (animator == null)
            Log.Warning($"No animator component found for the '{SceneObject.Name}' object");
    }
}
