/*
 * Lets the robot use its item once per Init: PreAction passes only while the player carries one
 * and isCompleted is unset, and DoAction sets that flag after the use.
 */
using Engine;

/// <summary>A robot uses the item that it carries.</summary>
public class RobotUsePropState : CharacterBaseState
{
    private RobotAI? robotAI;
    private bool isCompleted;

    public override bool playAnimation => false;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        robotAI ??= machine.GetComponent<RobotAI>();
        // Allows another use each time the state is initialized.
        isCompleted = false;
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine)
        && !isCompleted
        && robotAI is { IsDestroyed: false, Enabled: true }
        && player is { IsDestroyed: false, curPropFoodID: not 0 };

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        player!.UsePropSkill();
        isCompleted = true;
    }
}
