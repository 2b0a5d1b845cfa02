using Engine;
using Lua;

// What the components beside the camera do, as far as the scene has them.
public partial class GameMainCamera
{
    private CameraPositioner? Positioner => camera?.GetComponent<CameraPositioner>();

    private CameraShade? Shade => camera?.SceneObject.GetComponentInChildren<CameraShade>(includeInactive: true);

    public void Shake(CameraShakeIntensity intensity) => camera?.GetComponent<CameraShaker>()?.Shake(intensity);

    public void CalculateShakerInfo(ref Vector3 position, ref Vector3 eulerAngles)
    {
        if (camera?.GetComponent<CameraShaker>() is not { isShaking: true } shaker)
            return;
        position += shaker.localPosition;
        eulerAngles += shaker.localEulerAngles;
    }

    public void EnableBlur(bool enabled) => camera?.GetComponent<CameraBlur>()?.Enabled = enabled;

    public void StartShade(float duration) => Shade?.Begin(duration);

    public void StopShade() => Shade?.End();

    public void MotionBlur(Vector3 center, MotionBlurIntensity intensity) =>
        camera?.GetComponent<NewBloom>()?.StartMotionBlur(center, intensity);

    public void SwitchState(CameraPositioner.State state) => Positioner?.SwitchState(state);

    public void StartCustomState(CameraPositioner.StateData state) => Positioner?.StartCustomState(state);

    public void StopCustomState() => Positioner?.StopCustomState();

    public void DoManRot(Vector2 delta) => Positioner?.DoManRot(delta);

    public void DoRunRot(float delta) => Positioner?.DoRunRot(delta);

    public bool DoRunRotOppo(Transform target, Transform lookTarget, bool isDodging) =>
        Positioner?.DoRunRotOppo(target, lookTarget, isDodging) == true;

    public void StartWinRotate() => Positioner?.StartWinRot();

    public void StopWinRotate() => Positioner?.StopWinRot();

    public void StopCurrentAction() => Positioner?.StopCurrentAction();

    public void StartBattleCamera(BattleCameraArgs? args) => Positioner?.StartBattleCamera(args);

    public void StartStageEndCamera(FunctionHandle? cb) => Positioner?.StartStageEndCamera(cb);

    public void UpdateDisByTargetScale(float nowScale) => Positioner?.StartEvolutionCamera(nowScale);

    public void UpdateDis(float targetDis) => Positioner?.StartEvolutionCamera2(targetDis);

    /// <summary>The camera doesn't help with the aim; attacks ask for it all the same.</summary>
    public void AssistRotateYOnAttack(Transform target, Transform attTarget) { }
}
