using Engine;

/// <summary>Plays the animation before the login, when the scripts ask for it.</summary>
public class Login : Component
{
    public static Login? current => Living<Login>.Instance;

    public Animator? animator;

    /// <param name="onCompleted">Called at each event of the animation; at once where there is none to play.</param>
    public void PlayAnimation(Action? onCompleted)
    {
        if (!animator.IsAlive() || animator.GetComponent<AnimationEventListener>() is not { } listener)
        {
            Guard.Tell(onCompleted);
            return;
        }
        listener.onEvent = _ => Guard.Tell(onCompleted);
        animator.Enabled = true;
    }

    protected override void OnCreated()
    {
        Living<Login>.Instance = this;
        animator.OrNone()?.Enabled = false;
    }
}
