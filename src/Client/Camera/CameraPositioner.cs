using Engine;
using Lua;

/// <summary>
/// Calculates the camera's position relative to its target. The distance changes smoothly: it grows in fights and with
/// the player's scale.
/// </summary>
public partial class CameraPositioner : Component
{
    public enum State
    {
        Normal,
        Battle,
    }

    /// <summary>The limits of the camera's angle and distance.</summary>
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

    /// <summary>The angles of the camera in a state, and how long it takes to get there.</summary>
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

    /// <summary>Recalculates the position in every frame.</summary>
    public bool forceDirty;
    public Vector3 originEuler = new(45f, 0f, 0f);
    public float initDis = 10f;

    /// <summary>The speed at which the camera moves away as the player grows, in units a second.</summary>
    public float speedWithEvolution = 30f;
    public StateData stateNormal = new();
    public StateData stateBattle = new();
    public bool debugMode;

    /// <summary>The offset from the target to the camera.</summary>
    public Vector3 localPosition { get; private set; }
    public Quaternion localRotation { get; private set; }
    public Vector3 localEulerAngles => curRot;

    [NotData]
    public Vector3 curRot { get; private set; }

    private Remembered<Player> watched;
    private float nowFactor = DefaultFactor;
    private bool dirty;
    private float cachedInitDis;

    private Player? targetPlayer => watched.OrNone();

    /// <param name="forcedCurDis">Replaces the current distance.</param>
    public void CalcFinal(float? forcedCurDis = null)
    {
        curRot = originEuler;
        localRotation = Quaternion.Euler(curRot);
        localPosition = positionOffset + localRotation * Vector3.Back * (forcedCurDis ?? curDis);
        dirty = false;
    }

    /// <summary>Returns to the initial distance at once and ends the battle state.</summary>
    public void Reset()
    {
        curAction = Action.None;
        isStageEnd = isInBattle = false;
        smoothSpeed = 0f;
        curDis = initDis * nowFactor;
        CalcFinal();
    }

    /// <summary>Changes the target. Ignores objects that aren't players.</summary>
    public void SetTarget(Transform? target)
    {
        if (target.OrNone()?.GetComponent<Player>() is not { } player || player == targetPlayer)
            return;
        bool isInit = targetPlayer == null || player.level < targetPlayer.level || player.level == 1;
        watched = player;
        SetScaleFactor(isInit);
    }

    /// <summary>Scales the distance by the factor in the player's data.</summary>
    /// <param name="isInit">Changes the distance at once instead of smoothly.</param>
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
