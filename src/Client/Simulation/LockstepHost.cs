using Engine;

namespace Lockstep;

/// <summary>The only component that ticks the lockstep loop, once per 50 ms of play.</summary>
public class LockstepHost : Component
{
    // After a stall, at most this many seconds are caught up.
    private const float LongestDelay = 0.5f;

    // Ensures that three frames of 1/60 s always make one tick, despite rounding.
    private const float Tolerance = 1e-4f;

    private float due;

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
            return;
        }
        due += loop.isLocalPlaying ? World.Clock.Delta : World.Clock.RealDelta;
        due = MathF.Min(due, LongestDelay);
        float length = LockstepManager.DeltaTime.ToFloat();
        for (; due > length - Tolerance && MayTick(loop); due -= length)
            loop.DoUpdate();
    }

    private static bool MayTick(LockstepManager loop) => loop is { isStarted: true, running: true, IsPaused: false };
}
