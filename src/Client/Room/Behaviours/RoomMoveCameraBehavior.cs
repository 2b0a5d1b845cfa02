using Engine;

/// <summary>
/// Moves the camera to a place, keeps it there and moves it back. Once the battle's result is shown, it no longer leaves.
/// </summary>
public class RoomMoveCameraBehavior : RoomBehaviorRepeatable
{
    /// <summary>Whether this behaviour has paused the fight and has to resume it.</summary>
    private bool hasPaused;
    private bool isAway;

    public Transform? target;

    /// <summary>Seconds of the movement to the place.</summary>
    public float moveToTime = 1f;

    /// <summary>Seconds of the movement back.</summary>
    public float moveBackTime = 1f;

    /// <summary>Seconds from the start until the camera begins to move back.</summary>
    public float keepTime = 2f;

    /// <summary>Not used: the camera always keeps its distance.</summary>
    [Unread]
    public bool keepOffset = true;

    /// <summary>Pauses the fight and hides the battle's controls, beginning before the delay.</summary>
    public bool pauseGameOnRunning = true;

    protected override void OnTriggeredInternal()
    {
        hasPaused = pauseGameOnRunning;
        if (!hasPaused)
            return;
        RoomStatic.StopFight();
        Guard.Tell(LuaFunctionHelper.EnableBattleUIs, false);
    }

    protected override void OnActivatedInternal()
    {
        if (!target.IsAlive())
            LogMissing(nameof(target));
        if (!target.IsAlive() || RoomStatic.status.isBattleEnded)
        {
            End();
            return;
        }
        isAway = true;
        GameMainCamera.Instance.FlyTo(target, moveToTime);
        AfterSeconds(keepTime, ComeBack);
    }

    protected override void OnFinishedInternal()
    {
        GoHome();
        if (!hasPaused)
            return;
        hasPaused = false;
        RoomStatic.ContinueFight();
        Guard.Tell(LuaFunctionHelper.EnableBattleUIs, true);
    }

    private void ComeBack()
    {
        GoHome();
        AfterSeconds(moveBackTime, () => End());
    }

    private void GoHome()
    {
        if (isAway)
            GameMainCamera.Instance.StopFreeMove(moveBackTime);
        isAway = false;
    }
}
