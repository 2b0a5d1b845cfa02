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

    /// <summary>Has the maps below it; each has its stages below an object "StageRoot".</summary>
    public Transform? mapRoot;

    // Two corners of the area over which the camera moves. Without them it covers the stages.
    public Transform? edgeTopLeft;
    public Transform? edgeBottomRight;

    /// <summary>Moves over the map, with the camera below it.</summary>
    public Transform? cameraRoot;

    /// <summary>Has the camera that shows people from near by.</summary>
    public Transform? npcCameraRoot;

    /// <summary>Seconds that the camera takes to a place.</summary>
    public float camLerpTime = 0.5f;

    [NotData]
    public Transform? myTransform { get; set; }

    /// <summary>The places of the map that shows.</summary>
    public IReadOnlyList<Transform> stages { get; private set; } = [];

    /// <summary>The direction in which the camera stood at first, seen from its root, and how far away.</summary>
    public Vector3 iniCamBackward => zoom.Backward;
    public float iniCamDistance => zoom.InitialDistance;

    /// <summary>Shows one map from its corner, and hides the others. An unknown one is logged, and nothing changes.</summary>
    /// <param name="hBar">Has the scroll bar that moves the camera to the right.</param>
    /// <param name="vBar">Has the one that moves it down.</param>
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

    /// <summary>Follows the bars at once, as otherwise happens in every frame.</summary>
    public void UpdateCamera() => pan.Step(cameraRoot, camLerpTime);

    /// <summary>Brings the camera over an object, in a moment or at once.</summary>
    /// <param name="func">Called once the camera rests there.</param>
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

    /// <summary>What lies under the finger: a stage, or anything else that can be hit.</summary>
    public SceneObject? PickStage() =>
        camera.IsAlive() ? World.Physics.Raycast(camera.ScreenRay(World.Ui.TouchPosition))?.SceneObject : null;

    public void ZoomCameraFrom(float distance, float duration, Action? onCompleted) =>
        ZoomCamera(distance, iniCamDistance, duration, onCompleted);

    public void ZoomCameraTo(float distance, float duration, Action? onCompleted) =>
        ZoomCamera(iniCamDistance, distance, duration, onCompleted);

    public void ZoomCameraBack(float duration, Action? onCompleted) =>
        ZoomCamera(zoom.Distance, iniCamDistance, duration, onCompleted);

    /// <summary>Brings the camera from one distance to another, in place of any zoom before.</summary>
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

    /// <summary>Marks one stage, or none.</summary>
    public void ShowSelEffect(EngineObject? tr)
    {
        foreach (Transform stage in stages)
            stage.OrNone()?.Find(ChooseEffect)?.SceneObject.SetActive(false);
        tr.Whole()?.FindChild(ChooseEffect)?.SetActive(true);
    }

    /// <param name="objName">A name or a path from here.</param>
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

    /// <summary>The corners as the camera sees them: the upper left one is far to the left.</summary>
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
