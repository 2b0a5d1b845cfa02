using Engine;
using Lockstep.Collision2D;

/// <summary>The part of a scene that one battle plays in, with all that designers put there.</summary>
public sealed class StageConfiguration
{
    /// <summary>The configuration's own object; null while none is in play.</summary>
    public SceneObject? curStageCfg { get; private set; }

    /// <summary>The behaviours of the battle, then those of the whole scene.</summary>
    public RoomBehavior[] roomBehaviors { get; private set; } = [];
    public RoomPlayerPlacer[] roomPlayerPlacers { get; private set; } = [];
    public RoomCommandHandler[] roomCommandHandlers { get; private set; } = [];
    public AIMoveTargetBase[] aiMoveTargets { get; private set; } = [];
    public MoveLine[] moveLines { get; private set; } = [];
    public KvCreateColliderFromScene[] createColliderFromScenes { get; private set; } = [];

    /// <summary>Puts one configuration in play, and all others out of it.</summary>
    /// <param name="root">Its children are the configurations.</param>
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
        aiMoveTargets = stage.GetComponentsInChildren<AIMoveTargetBase>();
        moveLines = stage.GetComponentsInChildren<MoveLine>();
        createColliderFromScenes = scene.GetComponentsInChildren<KvCreateColliderFromScene>();
        foreach (KvCreateColliderFromScene maker in createColliderFromScenes)
            maker.DoInit();
    }
}
