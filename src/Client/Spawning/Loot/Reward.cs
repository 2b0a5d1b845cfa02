using Engine;
using Lockstep;

/// <summary>
/// Loot for the player on this machine only: it jumps aside, waits, and flies to the player. It runs on the engine's
/// clock, outside the simulation.
/// </summary>
public class Reward : GameplayObject
{
    private const string InfoPivot = "FloatingTextPivot";

    private static readonly string[] ownChanges = ["A state", "A body"];

    private readonly RewardData rewardData = new();
    private Remembered<SceneObject> pickingTarget;

    public float pickingRadius = 10f;

    /// <summary>Whether the HUD says what the reward is.</summary>
    public bool uiInfoEnabled;

    /// <summary>The height of its name above the reward, or above the top of its body.</summary>
    public float uiInfoHeight;

    public AnimCurveManager? curveManager { get; private set; }
    public CharacterMoveAgent? moveAgent { get; private set; }

    /// <summary>Whether the scripts have been told that the reward is picked.</summary>
    public bool isPicked { get; private set; }

    public int itemID => rewardData.itemID;

    /// <summary>Sets which reward this is, and starts its fall.</summary>
    public void Setup(RewardData data, int guid)
    {
        rewardData.guid = guid;
        rewardData.itemID = data.itemID;
        rewardData.rewardID = data.rewardID;
        isPicked = false;
        fsm?.ChangeInitState();
        if (uiInfoEnabled)
            Messenger.Broadcast(
                MessengerEvents.ON_ADD_DROP_ITEM_INFO,
                this,
                Bodies.GetFloatingPivot(Transform, InfoPivot, uiInfoHeight)
            );
    }

    /// <summary>The player on this machine, when in reach or if the room allows free picking.</summary>
    public SceneObject? GetPickingTarget()
    {
        if (pickingTarget.OrNone() == null && RoomStatic.GetSelfPlayer() is { } player && Targeting.IsValid(player))
        {
            float sqrDistance = (player.Transform.Position - Transform.Position).SqrMagnitude;
            if (RoomStatic.status.freePicking || sqrDistance < pickingRadius * pickingRadius)
                pickingTarget = player.SceneObject;
        }
        return pickingTarget.OrNone();
    }

    public void OnPicked()
    {
        isPicked = true;
        RewardManager.PickReward(rewardData);
    }

    public void DisableUIInfo()
    {
        if (uiInfoEnabled)
            Messenger.Broadcast(MessengerEvents.ON_REMOVE_DROP_ITEM_INFO, this);
    }

    /// <summary>Does nothing: the reward's animations play without it.</summary>
    public void OnAnimationState(AIAnimationState? state) { }

    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        fsm?.SetActive(true);
        EnableRender(true);
        EnableCollider(true);
        moveAgent?.Enabled = true;
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        pickingTarget = null;
        ClearFXs();
        DisableUIInfo();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        transform3D.canSetPostion = false;
        moveAgent = GetComponent<CharacterMoveAgent>();
        curveManager = GetComponent<AnimCurveManager>();
    }

    /// <summary>A reward exists for one player only, so it may change between simulated steps.</summary>
    protected override void OnPhysicsStep() =>
        BetweenSteps.Allow(ownChanges, this, static self => self.OnFixedUpdate());
}
