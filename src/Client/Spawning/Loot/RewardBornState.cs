using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>The reward jumps aside, and each bounce on the ground is lower than the last.</summary>
public class RewardBornState : RewardBaseState
{
    private LFloat hSpeed;
    private LFloat vSpeed;
    private LFloat moveTime;
    private bool finished;

    protected override bool durationLimited => false;

    private static GameGlobalSettings.DropArgs Drop => GameGlobalSettings.RewardOptions.Current.dropArgs;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        Transform place = machine.Transform;
        place.Rotation = Quaternion.LookRotation(PictureChance.Forward());
        place.Position += Vector3.Up * Drop.bornHeight.ToFloat();
        hSpeed = PictureChance.Range(Drop.hSpeedMin, Drop.hSpeedMax);
        vSpeed = PictureChance.Range(Drop.vSpeedMin, Drop.vSpeedMax);
        moveTime = LFloat.zero;
        finished = false;
        reward?.moveAgent?.EnableGravity(false);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && !finished;

    public override void DoAction(Vantrels machine)
    {
        LFloat time = LockstepManager.DeltaTime;
        moveTime += time;
        LFloat rise = vSpeed + Drop.gravity * moveTime;
        Vector3 way = new((time * hSpeed).ToFloat(), (time * rise).ToFloat(), 0f);
        CollisionFlags? touched = reward!.moveAgent?.Move(machine.Transform.Rotation * way);
        if (touched?.HasFlag(CollisionFlags.Below) != true)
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
        reward?.moveAgent?.EnableGravity(true);
    }
}
