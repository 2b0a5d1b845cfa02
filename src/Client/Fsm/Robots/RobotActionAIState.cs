/*
 * Serves as a fork in the robot's state machine: PreAction admits it only with an enabled RobotAI,
 * a living player and a valid locked opponent, and DoAction passes straight on to another state.
 */
using Engine;
using Lockstep.Math;

/// <summary>A robot attacks its opponent or runs away: at random, or always the latter without enough SP.</summary>
public class RobotActionAIState : GameObjectBaseState
{
    private const string AttackAI = "AttackAI";
    private const string RunAway = "RunAway";

    private Player? aiPlayer;
    private RobotAI? robotAI;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        aiPlayer ??= machine.GetComponent<Player>();
        robotAI ??= machine.GetComponent<RobotAI>();
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine)
        && robotAI is { IsDestroyed: false, Enabled: true }
        && aiPlayer.IsAlive()
        && Targeting.IsValid(aiPlayer.lockedOpponent);

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        // SP is checked first, so a robot without enough of it draws no random number and runs
        // away.
        bool attacks = robotAI!.CheckSkillRequirement() && SimulationRandom.Value() <= LFloat.half;
        machine.ChangeActiveStateByName(attacks ? AttackAI : RunAway, null);
    }
}
