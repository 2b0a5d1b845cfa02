using Engine;
using Lockstep.Math;

// What the clip on display does apart from the state's clock, and the parameters of animators.
public partial class AnimationBasedState
{
    public enum MaxLoopTimesMode
    {
        StayMax,
        Repeat,
    }

    /// <summary>
    /// If the state is entered again between <see cref="loopBeginFrame"/> and <see cref="loopEndFrame"/>, its clip
    /// continues at the first of them, which counts as a loop. The state's own frames restart at 0 each time.
    /// </summary>
    public bool allowLoop;
    public int loopBeginFrame;
    public int loopEndFrame;

    /// <summary>The maximum number of loops that are counted.</summary>
    public int maxLoopTimes;
    public MaxLoopTimesMode modeOnReachMax;

    public List<AnimatorVariable> animatorValues = [];

    // The speed of the clip before it was frozen.
    private LFloat speedOnPause;

    /// <summary>The figure's animator, where it has one.</summary>
    [NotData]
    public Animator? animator { get; set; }

    public int stateLoopedTimes { get; private set; }

    /// <summary>Makes the clip on display faster by this part of its speed.</summary>
    public virtual LFloat GetAnimationSpeedEnhancement() => LFloat.zero;

    /// <summary>Shows another frame of the clip; the state's clock goes on as it was.</summary>
    public void SetAnimationFrame(int frame)
    {
        if (animState == null)
            return;
        curAnimFrame = frame;
        ShowFrame();
    }

    /// <summary>Freezes the clip on display, as a blow does; the simulation goes on.</summary>
    public virtual void PauseAnim(int frames)
    {
        if (animState is not { Speed: not 0f })
            return;
        speedOnPause = animState.Speed;
        animState.Speed = 0f;
    }

    public void ResumeAnim()
    {
        if (animState != null && speedOnPause != 0)
            animState.Speed = speedOnPause.ToFloat();
    }

    public override void PlayRandomAnimation(Vantrels machine)
    {
        if (!aiAnimState.IsAlive() || animState == null)
            return;
        machine.PlayAnimation(aiAnimState);
        if (curAnimFrame > 0)
            ShowFrame();
    }

    public override void ChangeVars(Vantrels machine)
    {
        foreach (VantrelVariable variable in machine.userVariables)
            variable.Reset();
        AnimatorVariable.ConvertNameID(animatorValues);
        base.ChangeVars(machine);
    }

    public override void Pause()
    {
        if (animator.IsAlive())
            animator.Enabled = false;
        StopFXs(curAnimFrame);
        StopAudios(curAnimFrame);
    }

    public override void Resume()
    {
        if (animation.IsAlive())
            animation.Enabled = true;
    }

    public void OnEnterResetAnimatorValue()
    {
        if (animator.IsAlive())
            animatorValues.ForEach(variable => variable.OnEnterResetValue(animator));
    }

    public void ResetAnimatorValue()
    {
        if (animator.IsAlive())
            animatorValues.ForEach(variable => variable.ResetValue(animator));
    }

    /// <summary>
    /// Called on the entry of a state with <see cref="allowLoop"/>, with the loops counted so far, or -1 if the count
    /// starts anew.
    /// </summary>
    protected virtual void onNewStateLoop(int lastTimes) { }

    private void BeginLoop(Vantrels machine, int lastFrame)
    {
        int lastTimes = -1;
        if (machine.previousState == this && lastFrame >= loopBeginFrame && lastFrame <= loopEndFrame)
        {
            lastTimes = stateLoopedTimes;
            curAnimFrame = loopBeginFrame;
        }
        stateLoopedTimes = lastTimes + 1;
        if (stateLoopedTimes > maxLoopTimes)
            stateLoopedTimes = modeOnReachMax == MaxLoopTimesMode.Repeat ? 0 : maxLoopTimes;
        onNewStateLoop(lastTimes);
    }

    private void ShowFrame() => animState!.Time = curAnimFrame / animFrameRate.ToFloat();
}
