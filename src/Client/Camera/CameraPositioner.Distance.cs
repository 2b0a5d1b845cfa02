using Engine;
using Lua;

// The camera's distance from its target.
public partial class CameraPositioner
{
    /// <summary>Why the distance changes.</summary>
    public enum Action
    {
        None,
        ManRot,
        RunRot,
        RunRotOppo,
        BatCam,
        Restore,
        Evolution,
        StageEnd,
    }

    private const float DefaultFactor = 1f;

    // Multiplied by the player's factor.
    private const float DisInBattle = 40f;
    private const float DisOnStageEnd = 40f;

    // Units a second.
    private const float SpeedWithBattle = 10f;
    private const float MoveSpeedOnStageEnd = 10f;

    /// <summary>Seconds. With less than this left, the camera has arrived.</summary>
    private const float Arrival = 0.01f;

    private Action curAction;
    private float curDis;
    private float cameraTargetDis;

    /// <summary>0 while the distance doesn't change.</summary>
    private float smoothSpeed;
    private bool isInBattle;

    /// <summary>Blocks other changes of the distance until the next reset.</summary>
    private bool isStageEnd;
    private FunctionHandle? onStageEndActionEnd;

    /// <summary>Moves the camera away in proportion to the player's scale.</summary>
    /// <param name="nowScale">0 for the current scale of the player's object.</param>
    public void StartEvolutionCamera(float nowScale)
    {
        if (nowScale <= 0f)
            nowScale = targetPlayer.OrNone()?.Transform.LocalScale.x ?? 0f;
        if (nowScale > 0f)
            GlideTo(nowScale * initDis, speedWithEvolution, Action.Evolution);
    }

    /// <param name="targetDis">0 for <see cref="initDis"/>.</param>
    public void StartEvolutionCamera2(float targetDis) =>
        GlideTo(targetDis > 0f ? targetDis : initDis, speedWithEvolution, Action.Evolution);

    /// <summary>Moves to the distance for battles, once until the next reset.</summary>
    /// <param name="args">Without effect.</param>
    public void StartBattleCamera(BattleCameraArgs? args)
    {
        if (!isInBattle)
            isInBattle = GlideTo(DisInBattle * nowFactor, SpeedWithBattle, Action.BatCam);
    }

    /// <param name="cb">Called when the camera has arrived.</param>
    public void StartStageEndCamera(FunctionHandle? cb)
    {
        if (!GlideTo(DisOnStageEnd * nowFactor, MoveSpeedOnStageEnd, Action.StageEnd))
            return;
        isStageEnd = true;
        onStageEndActionEnd = cb;
    }

    /// <summary>The camera still moves to its target distance, but the callback isn't called.</summary>
    public void StopCurrentAction() => curAction = Action.None;

    private bool GlideTo(float distance, float speed, Action action)
    {
        if (isStageEnd)
            return false;
        curAction = action;
        smoothSpeed = speed;
        cameraTargetDis = distance;
        return true;
    }

    private void Glide()
    {
        if (smoothSpeed <= 0f)
            return;
        float left = MathF.Abs(cameraTargetDis - curDis) / smoothSpeed;
        if (left > Arrival)
        {
            curDis = Mathf.Lerp(curDis, cameraTargetDis, World.Clock.Delta / left);
            dirty = true;
            return;
        }
        dirty |= curDis != cameraTargetDis;
        curDis = cameraTargetDis;
        EndAction();
    }

    private void EndAction()
    {
        bool isEnd = curAction == Action.StageEnd;
        curAction = Action.None;
        if (!isEnd)
            return;
        FunctionHandle? told = onStageEndActionEnd;
        onStageEndActionEnd = null;
        ScriptHelp.Tell(told);
    }
}
