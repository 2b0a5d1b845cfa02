/*
 * Looks up the components that belong to the bound camera and passes calls on to them.
 * FindCompanions fills the fields when SetGameMainCamera binds a camera, and sets them to null
 * when there is none. The shake is the one result that flows back into the pose: FollowImmediatly
 * fetches it in each frame in which the camera follows.
 */
using Engine;
using Lua;

// Calls to the other components on the camera. They do nothing if the scene has no such component.
public partial class GameMainCamera
{
    private CameraPositioner? positioner;
    private CameraShaker? shaker;
    private CameraOcclusionHandler? occHandler;
    private CameraShade? shade;
    private NewBloom? newBloom;
    private CameraBlur? blur;

    public void Shake(CameraShakeIntensity intensity) => shaker.OrNone()?.Shake(intensity);

    /// <summary>
    /// Adds the shake to the offset from the target rather than to the target's place, so
    /// KeepInside doesn't limit it. MoveFreely doesn't call this, so a free flight doesn't shake.
    /// </summary>
    public void CalculateShakerInfo(ref Vector3 position, ref Vector3 eulerAngles)
    {
        if (shaker.OrNone() is not { isShaking: true } shaking)
            return;
        position += shaking.localPosition;
        eulerAngles += shaking.localEulerAngles;
    }

    public void EnableBlur(bool enabled) => blur.OrNone()?.Enabled = enabled;

    /// <summary>
    /// A second call during a shade doesn't prolong it, since Begin ignores it; call StopShade
    /// first to restart.
    /// </summary>
    public void StartShade(float duration) => shade.OrNone()?.Begin(duration);

    public void StopShade() => shade.OrNone()?.End();

    public void MotionBlur(Vector3 center, MotionBlurIntensity intensity) =>
        newBloom.OrNone()?.StartMotionBlur(center, intensity);

    public void SwitchState(CameraPositioner.State state) => positioner.OrNone()?.SwitchState(state);

    public void StartCustomState(CameraPositioner.StateData? state) => positioner.OrNone()?.StartCustomState(state);

    public void StopCustomState() => positioner.OrNone()?.StopCustomState();

    public void DoManRot(Vector2 delta) => positioner.OrNone()?.DoManRot(delta);

    public void DoRunRot(float delta) => positioner.OrNone()?.DoRunRot(delta);

    /// <summary>
    /// False without a positioner.
    /// </summary>
    public bool DoRunRotOppo(Transform target, Transform lookTarget, bool isDodging) =>
        positioner.OrNone()?.DoRunRotOppo(target, lookTarget, isDodging) == true;

    public void StartWinRotate() => positioner.OrNone()?.StartWinRot();

    public void StopWinRotate() => positioner.OrNone()?.StopWinRot();

    public void StopCurrentAction() => positioner.OrNone()?.StopCurrentAction();

    public void StartBattleCamera(BattleCameraArgs? args) => positioner.OrNone()?.StartBattleCamera(args);

    /// <summary>
    /// Without a positioner, the callback is dropped and not called.
    /// </summary>
    public void StartStageEndCamera(FunctionHandle? cb) => positioner.OrNone()?.StartStageEndCamera(cb);

    public void UpdateDisByTargetScale(float nowScale) => positioner.OrNone()?.StartEvolutionCamera(nowScale);

    public void UpdateDis(float targetDis) => positioner.OrNone()?.StartEvolutionCamera2(targetDis);

    /// <summary>Does nothing: this camera doesn't assist aiming, but attacks call it.</summary>
    public void AssistRotateYOnAttack(Transform target, Transform attTarget) { }

    private void FindCompanions(Camera? shown)
    {
        positioner = shown?.GetComponent<CameraPositioner>();
        shaker = shown?.GetComponent<CameraShaker>();
        occHandler = shown?.GetComponent<CameraOcclusionHandler>();
        newBloom = shown?.GetComponent<NewBloom>();
        blur = shown?.GetComponent<CameraBlur>();
        cameraBonus = shown?.GetComponent<CameraBonus>();
        // The shade deactivates its own object while idle, so a search without inactive objects
        // would miss it.
        shade = shown?.SceneObject.GetComponentInChildren<CameraShade>(includeInactive: true);
        EnableBlur(false);
        // The target may have been set before this camera was bound; SetFollowTarget only reaches
        // the companions known at that time.
        positioner?.SetTarget(followTarget.OrNone());
        occHandler?.SetTarget(followTarget.OrNone());
    }
}
