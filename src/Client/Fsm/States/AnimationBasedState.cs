using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A state that lasts as long as its animation. It counts the animation's frames on the simulation's clock, and
/// everything in the state goes by these; the displayed clip is only started and positioned to match.
/// </summary>
public partial class AnimationBasedState : GameObjectBaseState, ISpawnListener
{
    public StateFX[] stateFXs = [];
    public AudioInfo[] audioInfos = [];

    /// <summary>If it is above 0, the state finishes after that many lengths of the animation.</summary>
    public LFloat maxAnimLoopTimes;

    /// <summary>Null before the first entry, and where the object has none.</summary>
    [NotData]
    public ClipPlayer? animation { get; protected set; }

    [NotData]
    public AIAnimationState? aiAnimState { get; protected set; }

    /// <summary>The clip on display.</summary>
    [NotData]
    public ClipState? animState { get; protected set; }

    /// <summary>Which of <see cref="BaseState.animationStates"/> plays.</summary>
    public int curAnimationIdx { get; protected set; }

    public int curAnimFrame { get; private set; }

    /// <summary>The frame of the tick before; -1 in the first one.</summary>
    public int prevAnimFrame { get; private set; }
    public int animFrameDiff { get; private set; }

    public LFloat curAnimTime { get; private set; }
    public LFloat prevAnimTime { get; private set; }
    public LFloat totalAnimTime { get; private set; }
    public LFloat animFrameRate { get; private set; }

    /// <summary>Once it is false, the next tick finishes the state.</summary>
    public bool isAnimPlaying { get; private set; }

    /// <summary>Whether the end of the animation is the end of the state, for others to ask.</summary>
    public virtual bool finishOnAnimStop => true;

    protected virtual bool logOnMissAnim => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        animState = null;
        animation = animation.OrNone() ?? FindClipPlayer(machine.SceneObject);
        if (animation == null)
        {
            Log.Warning(
                $"No animation component is found for [{GetType()}] of game object [{machine.SceneObject.Name}]"
            );
            return;
        }
        curAnimationIdx = CalcAnimIdx();
        if (!ResetAiAnimState(machine, curAnimationIdx))
            return;

        int lastFrame = curAnimFrame;
        curAnimFrame = 0;
        prevAnimFrame = -1;
        animFrameDiff = 0;
        curAnimTime = LFloat.zero;
        prevAnimTime = LFloat.negOne;
        isAnimPlaying = true;
        if (allowLoop)
            BeginLoop(machine, lastFrame);
        PlayCustomizedCamera();
    }

    public override bool PreAction(Vantrels machine)
    {
        base.PreAction(machine);
        if (!animation.IsAlive() || animState == null || !isAnimPlaying)
            return false;
        curAnimTime += LockstepManager.DeltaTime * aiAnimState!.speed;
        curAnimFrame = (curAnimTime * animFrameRate).ToInt();
        if (curAnimTime >= totalAnimTime - aiAnimState.defaultTransitionTime && !animState.Clip!.IsLooping)
            isAnimPlaying = false;
        return maxAnimLoopTimes <= 0 || totalAnimTime > 0 && curAnimTime / totalAnimTime < maxAnimLoopTimes;
    }

    public override void DoAction(Vantrels machine)
    {
        PlayFXs(machine);
        PlayAudios(machine);
    }

    public override void PostAction(Vantrels machine)
    {
        animFrameDiff = prevAnimFrame > 0 ? curAnimFrame - prevAnimFrame : curAnimFrame;
        prevAnimFrame = curAnimFrame;
        prevAnimTime = curAnimTime;
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        StopCustomizedCamera();
    }

    public override void StateEnded(Vantrels machine)
    {
        StopCustomizedCamera();
        StopFXs(curAnimFrame);
        StopAudios(curAnimFrame);
    }

    public virtual void OnSpawned(SpawnPool pool) { }

    /// <summary>Called after the machine has ended the state.</summary>
    public virtual void OnDespawned(SpawnPool? pool) { }

    /// <summary>
    /// True in the one tick that reaches or passes a frame. False once something has ended the state, which could no
    /// longer undo what would begin now.
    /// </summary>
    public bool IsFrameJustMatched(int frame) => isInitialized && curAnimFrame >= frame && prevAnimFrame < frame;

    public int GetCurrentAnimationFrame() => curAnimFrame;

    public int GetAnimationFrameDiff() => animFrameDiff;

    internal static ClipPlayer? FindClipPlayer(SceneObject figure) =>
        figure.GetComponent<ClipPlayer>() ?? figure.GetComponentInChildren<ClipPlayer>();

    /// <summary>The index of the animation to play. An invalid index keeps the previous animation.</summary>
    protected virtual int CalcAnimIdx() => 0;

    /// <summary>The entry for a number of loops; null if there is none.</summary>
    protected T? FindLoop<T>(T[] loops, int loopedTimes)
        where T : StateLoop
    {
        if (!allowLoop)
            return null;
        foreach (T loop in loops)
        {
            if (loop.stateLoopedTimes == loopedTimes)
                return loop;
        }
        return null;
    }

    protected virtual void PlayFXs(Vantrels machine) =>
        StateComponent.PlayFX(machine.SceneObject, curAnimFrame, stateFXs);

    protected virtual void StopFXs(int frame) => StateComponent.StopFX(stateFXs, frame);

    protected virtual void PlayAudios(Vantrels machine) =>
        StateComponent.PlayAudio(machine.SceneObject, curAnimFrame, stateTime, audioInfos);

    protected virtual void StopAudios(int frame) => StateComponent.StopAudio(audioInfos, frame);

    /// <summary>Finds the clip of an animation. False, with a line in the log, when there is none.</summary>
    protected virtual bool ResetAiAnimState(Vantrels machine, int index)
    {
        if ((uint)index < animationStates.Length)
            aiAnimState = animationStates[index];
        if (!aiAnimState.IsAlive())
        {
            Log.Warning($"No animation state is found for [{GetType()}] of game object [{machine.SceneObject.Name}]");
            return false;
        }
        ClipState? found = animation![aiAnimState.name];
        if (found == null || !found.Clip.IsAlive())
        {
            if (logOnMissAnim)
                LogMissing(machine, isStateMissing: found == null);
            return false;
        }
        animState = found;
        animState.Time = 0f;
        animFrameRate = found.Clip.FrameRate;
        totalAnimTime = aiAnimState.length;
        return true;
    }

    protected override void OnDestroyed()
    {
        StopCustomizedCamera();
        StopFXs(int.MaxValue);
        StopAudios(int.MaxValue);
    }

    private void LogMissing(Vantrels machine, bool isStateMissing)
    {
        string place =
            $"[{aiAnimState}] when running in the state [{name}] of the game object [{machine.SceneObject.Name}]";
        if (isStateMissing)
            Log.Warning($"Cannot find the state {place}");
        else
            Log.Warning($"Cannot find the animation {place}");
    }
}
