using Engine;
using Lockstep.Collision2D;

/// <summary>The part of a scene that one battle plays in, with all that designers put there.</summary>
public sealed class StageConfiguration
{
    /// <summary>The configuration's own object; null while none is in play.</summary>
    public SceneObject? curStageCfg { get; private set; }

    public RoomBehavior[] roomBehaviors { get; private set; } = [];
    public RoomPlayerPlacer[] roomPlayerPlacers { get; private set; } = [];
    public RoomCommandHandler[] roomCommandHandlers { get; private set; } = [];
    public AIMoveTargetBase[] aiMoveTargets { get; private set; } = [];
    public MoveLine[] moveLines { get; private set; } = [];
    public KvCreateColliderFromScene[] createColliderFromScenes { get; private set; } = [];
}
