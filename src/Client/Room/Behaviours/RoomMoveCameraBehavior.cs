using Engine;

/// <summary>Lets the camera fly to a place, stay there and come back.</summary>
public class RoomMoveCameraBehavior : RoomBehaviorRepeatable
{
    /// <summary>The battle waits for this behaviour, and for no other one's flight.</summary>
    private bool hasPaused;
    private bool isAway;

    public Transform? target;

    /// <summary>Seconds of the flight to the place.</summary>
    public float moveToTime = 1f;

    /// <summary>Seconds of the flight back.</summary>
    public float moveBackTime = 1f;

    /// <summary>Seconds from the departure to the way back.</summary>
    public float keepTime = 2f;

    /// <summary>The camera keeps its distance in any case.</summary>
    [Unread]
    public bool keepOffset = true;

    /// <summary>Nobody fights meanwhile, from before the delay on, and what fights are played with is hidden.</summary>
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
        {
            LogMissing(nameof(target));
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
