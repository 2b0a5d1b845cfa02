/*
 * Init turns the reward in a random direction, raises it and draws the speeds of its jump.
 * DoAction then moves it step by step, and PreAction ends the state once the jump is over. Gravity
 * stays off until StateEnded, so that it doesn't add to the jump's own motion.
 */
using Engine;
using Lockstep.Math;

/// <summary>The reward jumps aside, and each bounce on the ground is lower than the last.</summary>
public class RewardBornState : RewardBaseState
{
    private LootJump jump;

    /// <summary>
    /// The jump decides when this state ends, so the inherited duration has no effect.
    /// </summary>
    protected override bool durationLimited => false;

    private static GameGlobalSettings.DropArgs Drop => GameGlobalSettings.RewardOptions.Current.dropArgs;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        Transform place = machine.Transform;
        place.Rotation = Quaternion.LookRotation(PictureChance.Forward());
        place.Position += Vector3.Up * Drop.bornHeight.ToFloat();
        jump = new(
            PictureChance.Range(Drop.hSpeedMin, Drop.hSpeedMax),
            PictureChance.Range(Drop.vSpeedMin, Drop.vSpeedMax)
        );
        reward?.moveAgent?.EnableGravity(false);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && !jump.IsOver;

    public override void DoAction(Vantrels machine)
    {
        // The step is relative to the reward, so the rotation set in Init decides which way it
        // goes.
        Vector3 way = machine.Transform.Rotation * jump.Step().ToVector3();
        if (reward!.moveAgent?.Move(way).HasFlag(CollisionFlags.Below) == true)
            jump.Bounce();
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        reward?.moveAgent?.EnableGravity(true);
    }
}
