using System.Collections;
using Engine;
using Lua;

/// <summary>Drives the camera that shows the battle.</summary>
public partial class GameMainCamera : Singleton<GameMainCamera>
{
    /// <summary>Seconds of the way back from another camera.</summary>
    public const float RECOVER_TIME = 0.8f;
    public const string CAMERA_INITPOS = "CameraInitPos";

    private Camera? bound;
    private Routine? glide;

    /// <summary>The scene's own; null outside battles.</summary>
    public Camera? camera
    {
        get => bound.OrNone();
        set => bound = value;
    }

    /// <summary>Shown, and on no way of its own.</summary>
    public bool isValid => camera is { Enabled: true };

    /// <summary>The scripts say from when on the camera follows.</summary>
    public bool startFollow { get; set; }

    /// <summary>Nobody else can be followed.</summary>
    public Transform? forcedFollowTarget { get; set; }

    public Transform? followTarget { get; private set; }

    public SonantAudioListener? audioListener { get; set; }

    /// <summary>Hears of each camera that is bound, and of none.</summary>
    public Action<Camera?>? onGameMainCameraChanged { get; set; }

    public void SetGameMainCamera(Camera? mainCamera, Transform? forcedFollowTarget = null)
    {
        bound = mainCamera;
        startFollow = false;
        this.forcedFollowTarget = forcedFollowTarget;
        if (forcedFollowTarget != null)
            followTarget = forcedFollowTarget;
        onGameMainCameraChanged?.Invoke(mainCamera);
    }

    public void SetFollowTarget(Player? player)
    {
        if (RoomStatic.IsSelfPlayer(player))
            SetFollowTarget(player!.Transform);
    }

    public void SetFollowTarget(Transform? target)
    {
        if (forcedFollowTarget.IsAlive())
            return;
        followTarget = target;
        Positioner?.SetTarget(target);
    }

    public void SetEnabled(bool enabled)
    {
        if (camera is { } shown)
            shown.Enabled = enabled;
    }

    public void SetVisible(bool visible) => camera?.SceneObject.SetActive(visible);

    /// <summary>After all per-frame work.</summary>
    public void LateUpdate() { }

    public void FollowImmediatly() { }

    public void ResetToInitPosition() { }

    public void SetCameraInitPosByPath(string targetPath) { }

    /// <summary>Leaves the camera's last picture there; null brings it back to the screen.</summary>
    public void SetRenderTarget(RenderTarget? tex) { }

    /// <summary>Takes over from another camera's place and glides back to its own.</summary>
    public void RecoverFrom(Transform src, Action? onCompleted = null)
    {
        if (camera is { } shown)
        {
            glide?.Stop();
            glide = shown.StartRoutine(Glide(shown, src.Position, src.Rotation, onCompleted));
        }
        else
        {
            onCompleted?.Invoke();
        }
    }

    private static IEnumerator Glide(Camera camera, Vector3 from, Quaternion turned, Action? onCompleted)
    {
        Transform place = camera.Transform;
        (Vector3 home, Quaternion facing) = (place.Position, place.Rotation);
        for (float time = 0f; time < RECOVER_TIME; time += camera.World.Clock.Delta)
        {
            float share = time / RECOVER_TIME;
            share *= share * (3f - 2f * share);
            place.SetPose(Vector3.Lerp(from, home, share), Quaternion.Slerp(turned, facing, share));
            yield return null;
        }
        place.SetPose(home, facing);
        onCompleted?.Invoke();
    }
}
