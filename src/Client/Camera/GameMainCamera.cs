using Engine;

/// <summary>
/// Moves the battle camera: it follows a target or flies freely. <see cref="LateUpdate"/> calls the steps of each
/// frame.
/// </summary>
public partial class GameMainCamera : Singleton<GameMainCamera>
{
    public const string CAMERA_INITPOS = "CameraInitPos";

    private const string Ear = "AudioListener";

    /// <summary>The radius around the target in which shaders clear the view, in units.</summary>
    private const float RoomToSee = 1f;

    private Camera? bound;
    private SceneObject? startPlace;
    private Remembered<Transform> forcedTarget;
    private Remembered<Transform> followed;

    // The pose when the camera was bound, for cameras without a positioner.
    private Vector3 originalPosition;
    private Vector3 originEulerAngles;

    public GameMainCamera() => Messenger.AddListener<Player>(MessengerEvents.ON_PLAYER_INIT, SetFollowTarget);

    /// <summary>The scene's battle camera; null outside battles.</summary>
    public Camera? camera
    {
        get => bound.OrNone();
        set => bound = value;
    }

    /// <summary>Whether the camera is enabled and not in a free flight.</summary>
    public bool isValid => !isFreeMoveMode && camera is { Enabled: true };

    /// <summary>Set by scripts to make the camera follow its target.</summary>
    public bool startFollow
    {
        get;
        set
        {
            if (value != field)
                PlaceArea(isFollowing: value);
            field = value;
        }
    }

    /// <summary>Followed instead of the player. While it is set, other targets are ignored.</summary>
    public Transform? forcedFollowTarget
    {
        get => forcedTarget.OrNone();
        set => forcedTarget = value;
    }

    public Transform? followTarget
    {
        get => followed.OrNone();
        private set => followed = value;
    }

    public SonantAudioListener? audioListener { get; set; }

    /// <summary>Called when the camera changes; with null when there is none.</summary>
    public Action<Camera?>? onGameMainCameraChanged { get; set; }

    public void SetGameMainCamera(Camera? mainCamera, Transform? forcedFollowTarget = null)
    {
        EndFreeMove();
        ForgetRenderTarget();
        cameraBonus = null; // The area of the former camera stays as it is.
        startFollow = false;
        bound = mainCamera;
        startPlace = null;
        this.forcedFollowTarget = forcedFollowTarget;
        if (forcedFollowTarget != null)
            followTarget = forcedFollowTarget;
        if (camera is { } shown)
            Bind(shown);
        else
            Unbind();
        Guard.Tell(onGameMainCameraChanged, mainCamera);
    }

    public void SetFollowTarget(Player? player)
    {
        if (player.IsAlive() && player.isSelf)
            SetFollowTarget(player.Transform);
    }

    public void SetFollowTarget(Transform? target)
    {
        if (forcedFollowTarget.IsAlive())
            return;
        followTarget = target;
        ForgetEdge();
        occHandler.OrNone()?.SetTarget(target);
        positioner.OrNone()?.SetTarget(target);
    }

    public void SetEnabled(bool enabled) => camera?.Enabled = enabled;

    public void SetVisible(bool visible) => camera?.SceneObject.SetActive(visible);

    /// <summary>Positions the camera, after all objects have moved in this frame.</summary>
    public void LateUpdate()
    {
        if (camera is not { } shown)
            return;
        if (isFreeMoveMode)
            MoveFreely(shown);
        else
            FollowImmediatly();
        ApplyRenderTarget();
        if (followTarget.OrNone() is not { } target)
            return;
        audioListener.OrNone()?.Transform.Position = target.Position;
        WatchedPlace.Set(shown.World, target.Position, RoomToSee);
    }

    public void FollowImmediatly()
    {
        if (!startFollow || camera is not { } shown || followTarget.OrNone() is not { } target)
            return;
        Vector3 place = target.Position;
        CalculateMoveBonus(place);
        (Vector3 offset, Vector3 eulerAngles) = FollowPose;
        CalculateShakerInfo(ref offset, ref eulerAngles);
        shown.Transform.SetPose(KeepInside(place) + offset, Quaternion.Euler(eulerAngles));
    }

    public void ResetToInitPosition()
    {
        if (camera is not { } shown || startPlace.OrNone() is not { } start || positioner.OrNone() is not { } placed)
            return;
        placed.CalcFinal();
        shown.Transform.SetPose(start.Transform.Position + placed.localPosition, Quaternion.Euler(placed.curRot));
    }

    public void SetCameraInitPosByPath(string targetPath)
    {
        if (RoomStatic.FindSceneObject(targetPath) is not { } start)
            return;
        SetCameraBonusByObj(start);
        camera?.Transform.SetPose(start.Transform.Position, start.Transform.Rotation);
    }

    /// <summary>The camera's offset from its target and its rotation.</summary>
    private (Vector3 Offset, Vector3 EulerAngles) FollowPose =>
        positioner.OrNone() is { } placed
            ? (placed.localPosition, placed.curRot)
            : (originalPosition, originEulerAngles);

    private void Bind(Camera shown)
    {
        originalPosition = shown.Transform.LocalPosition;
        originEulerAngles = shown.Transform.EulerAngles;
        if (shown.Transform.Find(Ear) is { } ear)
            audioListener = ear.SceneObject.GetOrAddComponent<SonantAudioListener>();
        FindCompanions(shown);
        startPlace = RoomStatic.FindSceneObject(CAMERA_INITPOS);
        ResetToInitPosition();
    }

    /// <summary>This object outlives the scene, and a reference would keep all of the scene in memory.</summary>
    private void Unbind()
    {
        FindCompanions(null);
        followTarget = followTarget.OrNone();
        audioListener = audioListener.OrNone();
        WatchedPlace.Clear(World.Current);
    }
}
