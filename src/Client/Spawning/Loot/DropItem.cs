using Engine;
using Lockstep.Math;

/// <summary>
/// Simulated loot: the nearest player gets it, which is the same one on every client. Its states and derived classes
/// define what it gives.
/// </summary>
public class DropItem : GameplayObject
{
    private Remembered<Player> pickingTarget;

    /// <summary>Some players have a larger radius.</summary>
    public LFloat pickingRadius = 1;

    public AnimCurveManager? curveManager { get; private set; }
    public KvCharacterMoveAgent? moveAgent { get; private set; }
    public bool isPicked { get; private set; }

    /// <summary>
    /// The nearest player in reach, or of all if the room allows free picking. It stays the same one.
    /// </summary>
    public Player? GetPickingTarget()
    {
        if (pickingTarget.OrNone() is { } chosen)
            return chosen;
        Player? nearest = null;
        LFloat least = LFloat.MaxValue;
        foreach (Player player in RoomStatic.GetRealPlayers())
        {
            if (!Targeting.IsValid(player))
                continue;
            LFloat sqrDistance = (player.transform3D.position - transform3D.position).sqrMagnitude;
            bool isInReach =
                RoomStatic.status.freePicking
                || sqrDistance < LMath.Sqr(player.GetAdjustedFoodPickRadius(pickingRadius));
            if (isInReach && sqrDistance < least)
                (nearest, least) = (player, sqrDistance);
        }
        pickingTarget = nearest;
        return nearest;
    }

    public virtual void OnPicked() => isPicked = true;

    /// <summary>Called when the last effect of its disappearing is over.</summary>
    public virtual void PickedDisappeared() { }

    public virtual void DisableUIInfo() { }

    /// <summary>Does nothing: the item's animations play without it.</summary>
    public void OnAnimationState(AIAnimationState? state) { }

    public override void OnSpawned(SpawnPool pool)
    {
        base.OnSpawned(pool);
        fsm?.SetActive(true);
        Join();
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        BaseRoom.current?.DropItems.Remove(this);
        pickingTarget = null;
        isPicked = false;
        ClearFXs();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        moveAgent = GetComponent<KvCharacterMoveAgent>();
        curveManager = GetComponent<AnimCurveManager>();
    }

    /// <summary>For an item that is part of the scene, and not spawned from a pool.</summary>
    protected override void OnStart() => Join();

    private void Join()
    {
        if (BaseRoom.current is { } room && !room.DropItems.Contains(this))
            room.DropItems.Add(this);
    }
}
