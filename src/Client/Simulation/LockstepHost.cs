using Engine;

namespace Lockstep;

/// <summary>The only component that ticks the lockstep loop, once per 50 ms of play.</summary>
public class LockstepHost : Component
{
    // After a stall, at most this many seconds are caught up.
    private const float LongestDelay = 0.5f;

    // Three frames of 1/60 s always make one tick, despite rounding.
    private const float Rounding = 1e-4f;

    // Frames are never quite even, and figures seem to stumble if a tick comes after two frames and the next after four.
    // So it may come this much early if as many frames have passed as before the last one.
    private const float Earliness = 4e-3f;

    private float due;

    // Drawn frames since the last tick, and between that and the one before.
    private int frames;
    private int usualFrames;

    protected override void OnCreated() => this.Listen(MessengerEvents.ON_STAGE_START, OnStageStart);

    protected override void OnEnabled() => World.RunSimulation += Run;

    protected override void OnDisabled() => World.RunSimulation -= Run;

    /// <summary>Only starts the stage. Its room ends it when destroyed, so that winners can be shown.</summary>
    private static void OnStageStart() => LockstepManager.Instance?.OnStageStart();

    /// <summary>Local play follows the time scale; with a relay, real time counts.</summary>
    private void Run()
    {
        if (LockstepManager.Instance is not { } loop || !MayTick(loop))
        {
            due = 0f;
            frames = usualFrames = 0;
            return;
        }
        float passed = loop.isLocalPlaying ? World.Clock.Delta : World.Clock.RealDelta;
        due = MathF.Min(due + passed, LongestDelay);
        if (LockstepManager.IsCatchingUp) // Then each frame has a tick, which runs many steps.
            due = MathF.Max(due, LockstepManager.DeltaTime.ToFloat());
        frames++;
        while (IsTickDue() && MayTick(loop))
        {
            loop.DoUpdate();
            due -= LockstepManager.DeltaTime.ToFloat();
            (usualFrames, frames) = (frames, 0);
        }
    }

    /// <summary>On a slow machine a frame has several ticks, which may all come early.</summary>
    private bool IsTickDue()
    {
        float early = frames == 0 || frames >= usualFrames ? Earliness : Rounding;
        return due > LockstepManager.DeltaTime.ToFloat() - early;
    }

    /// <summary>Also asked after each tick, since its step may have stopped the loop, or time for a fight alone.</summary>
    private bool MayTick(LockstepManager loop) =>
        loop is { isStarted: true, running: true, IsPaused: false }
        && (!loop.isLocalPlaying || World.Clock.TimeScale > 0f);
}
