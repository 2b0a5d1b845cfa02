/*
 * Looks for a player in PreAction, and waits without a time limit while there is none. Once found,
 * the player is remembered, and each step moves the item through its move agent towards a point
 * above that player. When the horizontal distance falls below a random threshold, the item is
 * marked as picked and PreAction returns false.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>The item waits for a player for any length of time, then flies to that player, accelerating.</summary>
public class DropItemPickingState : DropItemBaseState
{
    private static readonly LFloat Nearest = 0.8f;
    private static readonly LFloat Farthest = 1.2f;

    private LVector3 heightOffset;
    private LFloat sqrPickingThreshold;
    private Remembered<Player> pickingTarget;
    private LFloat moveTime;

    protected override bool durationLimited => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        heightOffset = LVector3.up * SimulationRandom.Range(Nearest, Farthest);
        // Squared once here for comparison with a squared distance: 0.8 gives 0.64 and 1.2 gives
        // 1.44.
        sqrPickingThreshold = LMath.Sqr(SimulationRandom.Range(Nearest, Farthest));
        pickingTarget = null;
        moveTime = LFloat.zero;
        dropItem?.EnableCollider(false);
    }

    public override bool PreAction(Vantrels machine)
    {
        if (DetectPickingTarget() is not { } player)
            return base.PreAction(machine);
        moveTime += LockstepManager.DeltaTime;
        Move(player);
        LVector3 left = player.transform3D.position - dropItem!.transform3D.position;
        // Height is left out because the item aims above the player, and that offset would
        // otherwise count as distance.
        if (left.ClearY().sqrMagnitude >= sqrPickingThreshold)
            return true;
        dropItem.OnPicked();
        return false;
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        dropItem?.moveAgent?.EnableGravity(true);
    }

    private Player? DetectPickingTarget()
    {
        if (pickingTarget.OrNone() is { } chosen)
            return chosen;
        if (dropItem?.GetPickingTarget() is not { } found)
            return null;
        pickingTarget = found;
        // Runs once per target, when it is found; StateEnded turns gravity on again.
        dropItem!.moveAgent?.EnableGravity(false);
        dropItem.EnableCollider(false);
        return found;
    }

    private void Move(Player target)
    {
        GameGlobalSettings.RewardOptions options = GameGlobalSettings.RewardOptions.Current;
        LVector3 goal = target.transform3D.position + heightOffset;
        LVector3 direction = (goal - dropItem!.transform3D.position).normalized;
        LFloat speed = options.flySpeed + moveTime * options.flyAceleration;
        dropItem.moveAgent?.Move(direction * speed * LockstepManager.DeltaTime);
    }
}
