using Engine;
using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>
/// Lets the character launch projectiles while the effect runs: by the effect's own time, with each of its attacks, or in
/// every step.
/// </summary>
public class GenerateProjectailLogic : CharacterBaseLogic
{
    /// <summary>The present attack has launched its projectile.</summary>
    private const int Spent = -2;
    private const int NotStruck = -1;

    public ProjectileInfo[] projectiles = [];

    /// <summary>The states in which it launches; none for all.</summary>
    public string[] selfStates = [];
    public LFloat loopStartTime;

    /// <summary>Seconds between launches, by the effect's own time; 0 to launch by the frames of the animation.</summary>
    public LFloat loopIntervalTime;

    /// <summary>The launches by time, failed ones included.</summary>
    private readonly HashSet<(ProjectileInfo Info, int Index)> generated = [];
    private LFloat loopTimer;

    /// <summary>
    /// The frame in which the present attack struck first. It is kept between applications of the effect, but not
    /// between lives.
    /// </summary>
    [Data]
    private int showAttackFrame = NotStruck;

    public override void OnStart() => ResetTimer();

    public override void OnFinish() => ResetTimer();

    public override bool OnUpdate()
    {
        if (CheckSelfStates())
            LaunchProjectiles();
        return true;
    }

    public bool CheckSelfStates() =>
        selfStates.Length == 0 || Array.IndexOf(selfStates, character!.GetCurrentStateName()) >= 0;

    public bool TestRatio() => effectData is not { } row || SimulationRandom.TestRatio(row.triggerRatio);

    /// <summary>Records a launch by time; true if it was recorded before.</summary>
    public bool CheckIsGenerated(ProjectileInfo info, int index) => !generated.Add((info, index));

    public virtual LVector3 GetAttackTargetInitPos() => Targeting.Nowhere;

    private void ResetTimer()
    {
        generated.Clear();
        loopTimer = LFloat.zero;
    }

    private void LaunchProjectiles()
    {
        if (loopIntervalTime > LFloat.zero)
            LaunchByTime();
        else if (character!.GetCurrentState() is AnimationBasedState state)
            LaunchByFrame(state.curAnimFrame);
        else
            LaunchAll();
    }

    private void LaunchByTime()
    {
        loopTimer += LockstepManager.DeltaTime;
        foreach (ProjectileInfo info in projectiles)
        {
            for (int i = 0; i < info.LaunchCount; i++)
            {
                if (loopTimer >= loopStartTime + i * loopIntervalTime && !CheckIsGenerated(info, i))
                    TryLaunch(info);
            }
        }
    }

    /// <summary>Each attack launches one projectile at most.</summary>
    private void LaunchByFrame(int frame)
    {
        foreach (ProjectileInfo info in projectiles)
        {
            for (int i = 0; i < info.LaunchCount; i++)
            {
                if (!character!.attackBoxShow)
                {
                    showAttackFrame = NotStruck;
                    continue;
                }
                if (showAttackFrame == NotStruck)
                    showAttackFrame = frame;
                if (showAttackFrame < 1 || frame < showAttackFrame + info.startFrame + i * info.loopIntervalFrame)
                    continue;
                showAttackFrame = Spent;
                TryLaunch(info);
            }
        }
    }

    private void LaunchAll()
    {
        foreach (ProjectileInfo info in projectiles)
        {
            for (int i = 0; i < info.LaunchCount; i++)
                TryLaunch(info);
        }
    }

    private void TryLaunch(ProjectileInfo info)
    {
        if (!TestRatio() || ProjectileLauncher.FindLaunchPoint(character!) is not { } launchPoint)
            return;
        var order = new ProjectileOrder(character!, null, GetAttackTargetInitPos(), SceneObject.Name);
        ProjectileLauncher.Launch(info, launchPoint, order);
    }
}
