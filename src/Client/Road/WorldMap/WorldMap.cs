using Engine;

/// <summary>Maps on which the player chooses a stage. Scripts say which one shows and what its camera does.</summary>
public class WorldMap : Component
{
    private const string StageRoot = "StageRoot";
    private const string ChooseEffect = "ChooseEffect";

    private MapPan pan = null!;
    private MapZoom zoom = null!;
    private Camera? camera;

    public static WorldMap? Instance => Living<WorldMap>.Instance;

    /// <summary>The parent of the maps; each map has its stages below an object "StageRoot".</summary>
    public Transform? mapRoot;

    // Two corners of the area over which the camera moves. Without them, the positions of the stages mark it.
    public Transform? edgeTopLeft;
    public Transform? edgeBottomRight;

    /// <summary>The parent of the camera, which moves over the map.</summary>
    public Transform? cameraRoot;

    /// <summary>The parent of the camera for close-ups of characters.</summary>
    public Transform? npcCameraRoot;

    /// <summary>Seconds that the camera takes to a place.</summary>
    public float camLerpTime = 0.5f;

    [NotData]
    public Transform? myTransform { get; set; }

    /// <summary>The stages of the visible map.</summary>
    public IReadOnlyList<Transform> stages { get; private set; } = [];

    /// <summary>The initial direction and distance from the camera's root to the camera.</summary>
    public Vector3 iniCamBackward => zoom.Backward;
    public float iniCamDistance => zoom.InitialDistance;

    /// <summary>Shows a map from its upper left corner, and hides the others. Only logs an unknown name.</summary>
    /// <param name="hBar">The object with the scroll bar that moves the camera to the right.</param>
    /// <param name="vBar">The object with the scroll bar that moves it down.</param>
    public void InitMap(string mapName, EngineObject? hBar, EngineObject? vBar)
    {
        if (mapRoot.OrNone()?.Find(mapName) is not { } shown)
        {
            Log.Error($"Cannot find world map with name: {mapName}");
            return;
        }
        foreach (Transform map in mapRoot!)
            map.SceneObject.SetActive(map == shown);
        stages = shown.Find(StageRoot) is { } root ? Tarvex.LuaHelper.GetAllChild(root.SceneObject) : [];
        (Vector3 topLeft, Vector3 bottomRight) = FindArea();
        pan.Begin(hBar.Part<ScrollBar>(), vBar.Part<ScrollBar>(), topLeft, bottomRight);
    }

    /// <summary>Places the camera as the scroll bars say, without waiting for the next frame.</summary>
    public void UpdateCamera() => pan.Step(cameraRoot, camLerpTime);

    /// <summary>Moves the camera over an object, smoothly or at once.</summary>
    /// <param name="func">Called when the camera has arrived.</param>
    /// <returns>False where the camera can't move.</returns>
    public bool SetCameraRootPos(EngineObject? tr, bool lerp, Action? func)
    {
        if (tr.Whole() is not { } place || !pan.GoTo(place.Transform.Position, lerp, func))
            return false;
        UpdateCamera();
        return true;
    }

    public bool SetCameraRootPos(EngineObject? tr, Action? func) => SetCameraRootPos(tr, lerp: true, func);

    public bool SetCameraRootPos(EngineObject? tr) => SetCameraRootPos(tr, lerp: false, null);

    /// <summary>The object under the finger: a stage, or anything else with a collider.</summary>
    public SceneObject? PickStage() =>
        camera.IsAlive() ? World.Physics.Raycast(camera.ScreenRay(World.Ui.TouchPosition))?.SceneObject : null;

    public void ZoomCameraFrom(float distance, float duration, Action? onCompleted) =>
        ZoomCamera(distance, iniCamDistance, duration, onCompleted);

    public void ZoomCameraTo(float distance, float duration, Action? onCompleted) =>
        ZoomCamera(iniCamDistance, distance, duration, onCompleted);

    public void ZoomCameraBack(float duration, Action? onCompleted) =>
        ZoomCamera(zoom.Distance, iniCamDistance, duration, onCompleted);

    /// <summary>Moves the camera from one distance to another, replacing a zoom that is still running.</summary>
    public void ZoomCamera(float begin, float end, float duration, Action? onCompleted) =>
        zoom.Begin(begin, end, duration, onCompleted);

    public void EnableNPCCamera(EngineObject? target)
    {
        if (!npcCameraRoot.IsAlive() || target.Whole() is not { } shown)
            return;
        npcCameraRoot.SceneObject.SetActive(true);
        npcCameraRoot.SetPose(shown.Transform.Position, shown.Transform.Rotation);
    }

    public void DisableNPCCamera() => npcCameraRoot.OrNone()?.SceneObject.SetActive(false);

    /// <summary>Shows the selection effect of one stage only; null selects none.</summary>
    public void ShowSelEffect(EngineObject? tr)
    {
        foreach (Transform stage in stages)
            stage.OrNone()?.Find(ChooseEffect)?.SceneObject.SetActive(false);
        tr.Whole()?.FindChild(ChooseEffect)?.SetActive(true);
    }

    /// <param name="objName">A name, or a path relative to this object.</param>
    public void SetSceneObjectPosition(string objName, Vector3 position) =>
        GetSceneObject(objName)?.Transform.Position = position;

    /// <inheritdoc cref="SetSceneObjectPosition"/>
    public SceneObject? GetSceneObject(string objName) => SceneObject.FindChild(objName);

    protected override void OnCreated()
    {
        Living<WorldMap>.Instance = this;
        myTransform = Transform;
        camera = cameraRoot.OrNone()?.SceneObject.GetComponentInChildren<Camera>();
        pan = new(World.Clock);
        zoom = new(camera);
        DisableNPCCamera();
    }

    protected override void OnFrame()
    {
        UpdateCamera();
        zoom.Step(World.Clock.Delta);
    }

    /// <summary>The corners of the camera's area. On the map, x grows to the right and z upwards.</summary>
    private (Vector3 TopLeft, Vector3 BottomRight) FindArea()
    {
        if (edgeTopLeft.IsAlive() && edgeBottomRight.IsAlive())
            return (edgeTopLeft.Position, edgeBottomRight.Position);
        if (stages.Count == 0)
            return default;
        Vector3[] places = [.. stages.Select(static stage => stage.Position)];
        float height = places[0].y;
        return (
            new(places.Min(static place => place.x), height, places.Max(static place => place.z)),
            new(places.Max(static place => place.x), height, places.Min(static place => place.z))
        );
    }
}
