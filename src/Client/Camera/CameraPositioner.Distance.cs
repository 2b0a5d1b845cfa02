using Engine;
using Lua;

// How far away the camera is.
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

    // Times the player's factor.
    private const float DisInBattle = 40f;
    private const float DisOnStageEnd = 40f;

    // Units a second.
    private const float SpeedWithBattle = 10f;
    private const float MoveSpeedOnStageEnd = 10f;

    /// <summary>Seconds; a way that is shorter is over.</summary>
    private const float Arrival = 0.01f;

    private Action curAction;
    private float curDis;
    private float cameraTargetDis;

    /// <summary>0 while it doesn't change.</summary>
    private float smoothSpeed;
    private bool isInBattle;

    /// <summary>Nothing else changes the distance until the next reset.</summary>
    private bool isStageEnd;
    private FunctionHandle? onStageEndActionEnd;

    /// <summary>Moves away as the player grows.</summary>
    /// <param name="nowScale">0 for as large as he is shown.</param>
    public void StartEvolutionCamera(float nowScale)
    {
        if (nowScale <= 0f)
            nowScale = targetPlayer.OrNone()?.Transform.LocalScale.x ?? 0f;
        if (nowScale > 0f)
            GlideTo(nowScale * initDis, speedWithEvolution, Action.Evolution);
    }

    /// <param name="targetDis">0 for the first distance.</param>
    public void StartEvolutionCamera2(float targetDis) =>
        GlideTo(targetDis > 0f ? targetDis : initDis, speedWithEvolution, Action.Evolution);

    /// <summary>Glides to the distance that a battle wants, once in each battle.</summary>
    /// <param name="args">Without effect.</param>
    public void StartBattleCamera(BattleCameraArgs? args)
    {
        if (!isInBattle)
            isInBattle = GlideTo(DisInBattle * nowFactor, SpeedWithBattle, Action.BatCam);
    }

    /// <param name="cb">Hears when the camera has arrived.</param>
    public void StartStageEndCamera(FunctionHandle? cb)
    {
        if (!GlideTo(DisOnStageEnd * nowFactor, MoveSpeedOnStageEnd, Action.StageEnd))
            return;
        isStageEnd = true;
        onStageEndActionEnd = cb;
    }

    /// <summary>The camera glides on, but nobody hears of its arrival.</summary>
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
        told?.Call();
    }
}
