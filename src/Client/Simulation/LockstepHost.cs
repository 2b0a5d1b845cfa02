using Engine;

namespace Lockstep;

/// <summary>Gives the loop its ticks, each 50 ms of play. Nothing else does.</summary>
public class LockstepHost : Component
{
    // After a stall this much is caught up on.
    private const float LongestDelay = 0.5f;

    // Three frames of 1/60 s are a tick, not now and then none.
    private const float Tolerance = 1e-4f;

    private float due;

    protected override void OnCreated() => this.Listen(MessengerEvents.ON_STAGE_START, OnStageStart);

    protected override void OnEnabled() => World.RunSimulation += Run;

    protected override void OnDisabled() => World.RunSimulation -= Run;

    /// <summary>The stage's room ends it when it goes, so that the winners can still cheer.</summary>
    private static void OnStageStart() => LockstepManager.Instance?.OnStageStart();

    /// <summary>Alone, the time scale counts; the relay's time passes for all alike.</summary>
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
