/*
 * Runs one extra AttackInfo by animation frames like the inherited blows, but outside their array,
 * so the base class doesn't reset, start or stop it and Init, DoAction and StateEnded do that
 * here.
 */
using Engine;

/// <summary>A player's attack with one more blow.</summary>
public class AttackStateDragon : AttackStateEx
{
    /// <summary>The dragon's basic attack, which neither loops nor counts among the others.</summary>
    public AttackInfo dragonBaseAttack = new();

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        dragonBaseAttack.Reset();
        dragonBaseAttack.stateName = name;
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && player.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (attackController.IsAlive())
            DoDragonAttack(attackController);
    }

    public override void StateEnded(Vantrels machine)
    {
        // Stops the blow even if its end frame never came, as when the state is cut short.
        if (attackController != null)
            dragonBaseAttack.Stop(attackController);
        base.StateEnded(machine);
    }

    private void DoDragonAttack(CharacterAttackController controller)
    {
        if (IsFrameJustMatched(dragonBaseAttack.startFrame))
        {
            player!.OnAttack();
            dragonBaseAttack.Start(controller);
        }
        // An end frame not after the start closes nothing here; the blow then lasts until
        // StateEnded.
        if (dragonBaseAttack.startFrame < dragonBaseAttack.endFrame && IsFrameJustMatched(dragonBaseAttack.endFrame))
            dragonBaseAttack.Stop(controller);
    }
}
