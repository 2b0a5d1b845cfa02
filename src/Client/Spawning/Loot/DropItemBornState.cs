using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The item jumps aside, and each bounce on the ground at height 0 is lower than the last.</summary>
public class DropItemBornState : DropItemBaseState
{
    private LootJump jump;

    protected override bool durationLimited => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (dropItem == null)
            return;
        jump = LootJump.Begin(dropItem);
        dropItem.moveAgent?.EnableGravity(false);
        if (dropItem.moveAgent is { Enabled: false } agent)
        {
            dropItem.EnableRender(true);
            dropItem.EnableCollider(false);
            agent.Enabled = true;
        }
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && !jump.IsOver;

    public override void DoAction(Vantrels machine)
    {
        // Sets the position directly, since the move agent would keep the item on the ground.
        KvTransform place = dropItem!.transform3D;
        LVector3 next = place.position + place.TransformDirection(jump.Step());
        place.position = new(next.x, LMath.Max(jump.Height, LFloat.zero), next.z);
        if (jump.Height <= 0)
            jump.Bounce();
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        dropItem?.moveAgent?.EnableGravity(true);
    }
}
