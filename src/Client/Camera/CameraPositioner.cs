using Engine;
using Lua;

/// <summary>
/// Keeps the camera's place relative to whom it follows. The distance glides: a fight is seen from further away, and a player
/// who grows as well.
/// </summary>
public partial class CameraPositioner : Component
{
    public enum State
    {
        Normal,
        Battle,
    }

    /// <summary>Between which angles and distances the camera may move.</summary>
    [Data]
    public class RangeData
    {
        public float rotXInit = 30f;
        public float rotXMin;
        public float rotXMax = 60f;

        [Unread]
        public float disMin = 2f;

        [Unread]
        public float disMax = 20f;

        public void CopyFrom(RangeData other)
        {
            rotXInit = other.rotXInit;
            rotXMin = other.rotXMin;
            rotXMax = other.rotXMax;
            disMin = other.disMin;
            disMax = other.disMax;
        }
    }

    [Data]
    public class StateData
    {
        public RangeData range = new();

        [Unread]
        public float delay;
        public float smoothTime = 0.2f;

        public void CopyFrom(StateData other)
        {
            range.CopyFrom(other.range);
            delay = other.delay;
            smoothTime = other.smoothTime;
        }
    }

    public Vector3 positionOffset;

    /// <summary>Finds the place anew in each frame.</summary>
    public bool forceDirty;
    public Vector3 originEuler = new(45f, 0f, 0f);
    public float initDis = 10f;

    /// <summary>How fast it moves away as the player grows, in units a second.</summary>
    public float speedWithEvolution = 30f;
    public StateData stateNormal = new();
    public StateData stateBattle = new();
    public bool debugMode;

    /// <summary>The way from what is followed to the camera.</summary>
    public Vector3 localPosition { get; private set; }
    public Quaternion localRotation { get; private set; }
    public Vector3 localEulerAngles => curRot;

    [NotData]
    public Vector3 curRot { get; private set; }

    private Player? targetPlayer;
    private float nowFactor = DefaultFactor;
    private bool dirty;
    private float cachedInitDis;

    /// <param name="forcedCurDis">Instead of the current distance.</param>
    public void CalcFinal(float? forcedCurDis = null)
    {
        curRot = originEuler;
        localRotation = Quaternion.Euler(curRot);
        localPosition = positionOffset + localRotation * Vector3.Back * (forcedCurDis ?? curDis);
        dirty = false;
    }

    /// <summary>Jumps to the first distance and forgets the fight.</summary>
    public void Reset()
    {
        curAction = Action.None;
        isStageEnd = isInBattle = false;
        smoothSpeed = 0f;
        curDis = initDis * nowFactor;
        CalcFinal();
    }

    /// <summary>Follows somebody else. Only players count.</summary>
    public void SetTarget(Transform? target)
    {
        if (target.OrNone()?.GetComponent<Player>() is not { } player || player == targetPlayer)
            return;
        bool isInit = targetPlayer == null || player.level < targetPlayer.level || player.level == 1;
        targetPlayer = player;
        SetScaleFactor(isInit);
    }

    /// <summary>Sees the player from as far as his data says.</summary>
    /// <param name="isInit">Jumps there instead of gliding.</param>
    public void SetScaleFactor(bool isInit)
    {
        float factor = targetPlayer.OrNone()?.playerData.scaleFactorForCameraDis ?? 0f;
        nowFactor = factor == 0f ? DefaultFactor : factor;
        if (isInit)
            Reset();
        else
            StartEvolutionCamera(0f);
    }

    protected override void OnStart() => cachedInitDis = initDis;

    protected override void OnLateFrame()
    {
        if (debugMode && MathF.Abs(initDis - cachedInitDis) > 0.01f)
        {
            cachedInitDis = initDis;
            Reset();
        }
        if (!targetPlayer.IsAlive())
            return;
        Glide();
        if (dirty || forceDirty)
            CalcFinal();
    }
}
