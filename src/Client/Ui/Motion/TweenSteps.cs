using Engine;

/// <summary>
/// Plays steps of tweens whenever its object appears. All tweens of a step start together; the next step starts in the
/// frame after the last of them has ended.
/// </summary>
public abstract class TweenSteps : Component, ISpawnListener
{
    private UITweenerEx.TweenStateAdjustor adjustor = new();
    private int current;
    private bool needPlayInUpdate;
    private bool isPlaying;
    private bool blocksInput;

    // Incremented with each step, and when the object is hidden, so that callbacks of earlier tweens are ignored.
    private int round;
    private int running;

    /// <summary>Whether panels ignore touches until the last step has ended.</summary>
    public bool disableCollidersInTweening;

    protected abstract int StepCount { get; }

    protected abstract UITweenerSequence.Tween StepAt(int index);

    protected override void OnEnabled()
    {
        adjustor.RecoverToOrigianl(Transform);
        current = 0;
        isPlaying = needPlayInUpdate = StepCount > 0;
        AfterSetup(AdjustFirstStep); // Else a pooled object would keep the adjusted place for all its lives.
    }

    protected override void OnFrame()
    {
        if (needPlayInUpdate)
        {
            needPlayInUpdate = false;
            AdjustFirstStep(); // Something may have moved the object since it appeared.
            BlockInput();
            Play(StepAt(current));
        }
        BlockInput();
    }

    protected override void OnDisabled()
    {
        round++;
        isPlaying = needPlayInUpdate = false;
        BlockInput();
        foreach (Tweener tween in SceneObject.GetComponents<Tweener>())
            Stop(tween);
    }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>The next life may begin somewhere else.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool) => adjustor = new();

    protected virtual void Stop(Tweener tween) => tween.ResetToBeginning();

    private void AdjustFirstStep()
    {
        if (!isPlaying || current > 0)
            return;
        UITweenerSequence.Tween first = StepAt(0);
        adjustor.AdjustRelativeOrigin(Transform, first.position, first.rotation, first.scaling);
        if (first.alpha.enable) // Or it would be fully visible until it fades in.
            Tweener.Of<AlphaTween>(SceneObject).Value = first.alpha.from;
    }

    /// <summary>The order matters: closing may hide the object at once, and the event is still sent after it.</summary>
    private void Play(UITweenerSequence.Tween step)
    {
        int own = ++round;
        running = step.ChannelCount;
        if (running == 0)
            EndStep();
        if (step.position.enable)
            UITweenerEx.PlayTweenPosition(step.position, Transform, step.method, OnFinish);
        if (step.rotation.enable)
            UITweenerEx.PlayTweenRotation(step.rotation, Transform, step.method, OnFinish);
        if (step.scaling.enable)
            UITweenerEx.PlayTweenScaling(step.scaling, Transform, step.method, OnFinish);
        if (step.alpha.enable)
            UITweenerEx.PlayTweenAlpha(step.alpha, Transform, step.method, OnFinish);
        if (step.size.enable)
            UITweenerEx.PlayTweenWidgetSize(step.size, Transform, step.method, OnFinish);
        if (step.close.enable)
            UITweenerEx.PlayCloseTween(Transform, step.close.delay, step.close.target ?? SceneObject, OnFinish);
        if (step.eventAction.enable)
            UITweenerEx.PlayEventTween(Transform, step.eventAction.eventName, step.eventAction.delay, OnFinish);

        void OnFinish()
        {
            if (own == round && --running == 0)
                EndStep();
        }
    }

    private void EndStep()
    {
        isPlaying = needPlayInUpdate = ++current < StepCount;
        BlockInput();
    }

    /// <summary>Never blocks while the game is paused: tweens stand still then, and lessons need touches.</summary>
    private void BlockInput()
    {
        bool blocks = disableCollidersInTweening && isPlaying && World.Clock.TimeScale > 0f;
        if (blocks == blocksInput)
            return;
        blocksInput = blocks;
        UITweenerEx.EnableChildrenColliders(Transform, !blocks);
    }
}
