using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>A battle with its characters and objects. There is one at a time, as long as its scene is loaded.</summary>
public abstract partial class BaseRoom : Component, ISimulatedRoom
{
    public static BaseRoom? current => Living<BaseRoom>.Instance;

    /// <summary>The id of the player on this machine. It stays the same in later rooms.</summary>
    public static int selfPlayerID { get; private set; }

    static BaseRoom() => World.Changed += static () => selfPlayerID = 0;

    /// <summary>All characters of the battle.</summary>
    public RoomRoster Roster { get; } = new();

    public RoomFoods Foods { get; } = new();

    /// <summary>Dropped items that can be picked up, in the order of their creation.</summary>
    public RoomMembers<DropItem> DropItems { get; } = [];

    public RoomProjectiles Projectiles { get; } = new();

    public AILocks AILocks { get; }

    /// <summary>Objects that players can use, in the order of their creation.</summary>
    internal RoomMembers<InteractiveObject> InteractiveObjects { get; } = [];

    /// <summary>Objects that are updated in the room's part of each step, in the order of their creation.</summary>
    internal RoomMembers<ISimulatedPart> Parts { get; } = [];

    public List<CloakGrass> grasses { get; } = [];

    public bool loadingCompleted { get; private set; }

    /// <summary>The parent of all objects of the scene once the battle has begun.</summary>
    public Transform sceneRoot => Transform;

    public virtual bool IsBattle => true;

    public virtual int SelfPlayerID => selfPlayerID;

    public virtual IReadOnlyList<GameplayObject> Fighters => Roster.Fighters;

    IReadOnlyList<GameplayObject> ISimulatedRoom.Foods => Foods.All;

    IReadOnlyList<GameplayObject> ISimulatedRoom.DropItems => DropItems;

    IReadOnlyList<GameplayObject> ISimulatedRoom.Projectiles => Projectiles.All;

    internal DeveloperOrders Orders { get; private set; } = null!;

    protected BaseRoom() => AILocks = new(Roster);

    public static void SetSelfPlayerID(int playerID) => selfPlayerID = playerID;

    public virtual int GetRealPlayerCount() => Roster.GetRealPlayerCount();

    public virtual InputManager? GetInputManager(int playerID) => Roster.GetPlayer(playerID)?.InputManager;

    public virtual void OnStageStarted() { }

    /// <summary>The room's own part of a simulated step.</summary>
    public virtual void OnFixedUpdate()
    {
        Projectiles.OnFixedUpdate();
        OnRemoveProjectileReal();
        for (int i = 0; i < InteractiveObjects.Count; i++)
            InteractiveObjects[i].OnFixedUpdate(Roster.Players);
        for (int i = 0; i < Parts.Count; i++)
            Parts[i].OnFixedUpdate();
    }

    public virtual void OnRemoveProjectileReal() => Projectiles.RemoveDestroyed();

    public virtual void RegisterEvents() =>
        Messenger.AddListener(MessengerEvents.LOADING_TASKS_ALL_DONE, OnLoadingTasksAllDone);

    public virtual void UnregisterEvents() =>
        Messenger.RemoveListener(MessengerEvents.LOADING_TASKS_ALL_DONE, OnLoadingTasksAllDone);

    public virtual void OnLoadingTasksAllDone()
    {
        loadingCompleted = true;
        InitSceneCamera();
    }

    public virtual Transform? GetCameraObject() => Transform.Find("SceneCamera");

    /// <summary>Gives the scene's camera to <see cref="GameMainCamera"/>, which follows the battle.</summary>
    public void InitSceneCamera()
    {
        Camera? camera = GetCameraObject()?.GetComponent<Camera>();
        if (camera != null)
            SceneObject.GetComponentInChildren<CameraSettings>()?.Apply(camera);
        GameMainCamera.Instance.SetGameMainCamera(camera, Transform.Find("SceneCameraTarget"));
        GameMainCamera.Instance.ResetToInitPosition();
    }

    /// <summary>
    /// Sorts colliders and lists into the simulation's order, which is the same on every client. Must be called before
    /// the first simulated step.
    /// </summary>
    public void SortSimulation()
    {
        KvPhysicsManager.instance.Init();
        Roster.SortByNetworkID();
        Lists.Refill(grasses, [.. grasses.OrderBy(grass => grass.SceneObject.Name, StringComparer.Ordinal)]);
        Foods.SortByNetworkID();
        KvPhysicsManager.instance.SortColliders();
    }

    /// <summary>Begins the room. Its object comes before all simulated objects in the scene.</summary>
    protected override void OnCreated()
    {
        if (current is { } other)
            Log.Warning($"Duplicated room component! [{other.SceneObject.Name}], [{SceneObject.Name}]");
        Living<BaseRoom>.Instance = this;
        LockstepManager.BeginRoom(this);
        Orders = new(this);
        AddRoomObject("TravikTargetGroup");
        AddRoomObject("SceneMusic");
        RegisterEvents();
    }

    /// <summary>Moves the scene's root objects below <see cref="sceneRoot"/>.</summary>
    protected override void OnStart()
    {
        foreach (SceneObject root in SceneObject.Scene.Roots.ToArray())
        {
            if (root != SceneObject && Transform.Parent == null)
                root.Transform.SetParent(sceneRoot);
        }
    }

    protected override void OnDestroyed()
    {
        UnregisterEvents();
        LockstepManager.EndRoom(this);
    }
}
