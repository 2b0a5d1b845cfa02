using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The item jumps aside, and each bounce on the ground at height 0 is lower than the last.</summary>
public class DropItemBornState : DropItemBaseState
{
    private LFloat hSpeed;
    private LFloat vSpeed;
    private LFloat moveTime;
    private LFloat y;
    private bool finished;

    protected override bool durationLimited => false;

    private static GameGlobalSettings.DropArgs Drop => GameGlobalSettings.RewardOptions.Current.dropArgs;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (dropItem == null)
            return;
        KvTransform place = dropItem.transform3D;
        place.LookRotation(MathHelper.LRandomForward());
        place.position += place.rotation * new LVector3(LFloat.zero, Drop.bornHeight, LFloat.zero);
        y = place.position.y;
        machine.Transform.SetPose(place.position.ToVector3(), place.rotation.ToQuaternion());
        hSpeed = UtilEx.RandomRange(Drop.hSpeedMin, Drop.hSpeedMax);
        vSpeed = UtilEx.RandomRange(Drop.vSpeedMin, Drop.vSpeedMax);
        moveTime = LFloat.zero;
        finished = false;
        dropItem.moveAgent?.EnableGravity(false);
        if (dropItem.moveAgent is { Enabled: false } agent)
        {
            dropItem.EnableRender(true);
            dropItem.EnableCollider(false);
            agent.Enabled = true;
        }
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && !finished;

    public override void DoAction(Vantrels machine)
    {
        LFloat time = LockstepManager.DeltaTime;
        moveTime += time;
        LFloat rise = vSpeed + moveTime * Drop.gravity;
        LVector3 way = new(time * hSpeed, time * rise, LFloat.zero);
        dropItem!.moveAgent?.MoveDirectly(dropItem.transform3D.TransformDirection(way));
        y += time * rise;
        if (y > 0)
            return;
        hSpeed = Drop.hAttenuation * hSpeed;
        vSpeed = -rise * Drop.vAttenuation;
        // One that doesn't leave the ground any more would tremble there for ever.
        finished = vSpeed <= Drop.stopSpeedV || moveTime == time;
        moveTime = LFloat.zero;
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        dropItem?.moveAgent?.EnableGravity(true);
    }
}
