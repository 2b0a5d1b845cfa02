using Engine;
using Lockstep.Collision2D;

/// <summary>The battle configuration selected for a scene, with the objects that designers put into it.</summary>
public sealed class StageConfiguration
{
    /// <summary>The configuration's own object; null while none is selected.</summary>
    public SceneObject? curStageCfg { get; private set; }

    /// <summary>The behaviours of the configuration, followed by the global ones.</summary>
    public RoomBehavior[] roomBehaviors { get; private set; } = [];
    public RoomPlayerPlacer[] roomPlayerPlacers { get; private set; } = [];
    public RoomCommandHandler[] roomCommandHandlers { get; private set; } = [];
    public AIMoveTargetBase[] aiMoveTargets { get; private set; } = [];
    public MoveLine[] moveLines { get; private set; } = [];
    public KvCreateColliderFromScene[] createColliderFromScenes { get; private set; } = [];

    /// <summary>Activates one configuration and deactivates all others.</summary>
    /// <param name="root">The parent of the configurations.</param>
    /// <param name="name">Empty for none.</param>
    public void Build(SceneObject scene, Transform? root, string name, RoomBehavior[] globalBehaviors)
    {
        roomBehaviors = [];
        roomPlayerPlacers = [];
        roomCommandHandlers = [];
        aiMoveTargets = [];
        if (!root.IsAlive())
            return;
        curStageCfg = Choose(root, name);
        if (curStageCfg != null)
            Collect(scene, curStageCfg, globalBehaviors);
        else if (name != "")
            Log.Error($"Cannot find battle config [{name}]");
    }

    private static SceneObject? Choose(Transform root, string name)
    {
        SceneObject? chosen = null;
        foreach (Transform child in root)
        {
            bool isWanted = child.SceneObject.Name == name;
            child.SceneObject.SetActive(isWanted);
            if (isWanted)
                chosen = child.SceneObject;
        }
        return chosen;
    }

    private void Collect(SceneObject scene, SceneObject stage, RoomBehavior[] globalBehaviors)
    {
        roomBehaviors = [.. stage.GetComponentsInChildren<RoomBehavior>(includeInactive: true), .. globalBehaviors];
        roomPlayerPlacers = stage.GetComponentsInChildren<RoomPlayerPlacer>();
        if (roomPlayerPlacers.Length == 0)
            Log.Error($"Cannot find room player placer for battle config [{stage.Name}]");
        roomCommandHandlers = stage.GetComponentsInChildren<RoomCommandHandler>();
        ReportSameNames();
        aiMoveTargets = stage.GetComponentsInChildren<AIMoveTargetBase>();
        moveLines = stage.GetComponentsInChildren<MoveLine>();
        createColliderFromScenes = scene.GetComponentsInChildren<KvCreateColliderFromScene>();
        foreach (KvCreateColliderFromScene maker in createColliderFromScenes)
            maker.DoInit();
    }

    /// <summary>The server's answers name a handler, and reach only the first one of that name.</summary>
    private void ReportSameNames()
    {
        HashSet<string> names = [];
        foreach (RoomCommandHandler handler in roomCommandHandlers)
        {
            if (!names.Add(handler.handlerID))
                Log.Warning(
                    $"[{handler.SceneObject.Scene.Name}] {handler.SceneObject.Path} spawns nothing, since another command has the same name"
                );
        }
    }
}
