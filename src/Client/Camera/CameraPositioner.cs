using Engine;
using Lua;

/// <summary>Keeps the camera's place relative to whom it follows.</summary>
public class CameraPositioner : Component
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
        public float disMin = 2f;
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

    /// <summary>Units a second.</summary>
    public float speedWithEvolution = 30f;
    public StateData stateNormal = new();
    public StateData stateBattle = new();
    public bool debugMode;

    /// <summary>From what is followed to the camera.</summary>
    public Vector3 localPosition => positionOffset - localRotation * Vector3.Forward * initDis;
    public Quaternion localRotation => Quaternion.Euler(originEuler);
    public Vector3 curRot { get; private set; }

    public void SetTarget(Transform? target) { }

    public void CalcFinal(float? forcedDistance = null) { }

    public void SwitchState(State state) { }

    public void StartCustomState(StateData state) { }

    public void StopCustomState() { }

    public void DoManRot(Vector2 delta) { }

    public void DoRunRot(float delta) { }

    public bool DoRunRotOppo(Transform target, Transform lookTarget, bool isDodging) => false;

    public void StartWinRot() { }

    public void StopWinRot() { }

    public void StopCurrentAction() { }

    public void StartBattleCamera(BattleCameraArgs? args) { }

    public void StartStageEndCamera(FunctionHandle? cb) { }

    public void StartEvolutionCamera(float nowScale) { }

    public void StartEvolutionCamera2(float targetDis) { }
}
