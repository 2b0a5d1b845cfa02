using Engine;

/// <summary>A player runs in the direction of its move keys.</summary>
public class RunState : CharacterBaseState
{
    /// <summary>The state has a skill, whose status effects the player gets when the run begins.</summary>
    public bool isSkill;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (player == null)
        {
            Log.Warning($"{typeof(Player)} is needed for {GetType()} of object {machine.SceneObject.Name}");
            return;
        }
        player.SetMovable(true);
        player.ClearLastAttackingContext();
        if (isSkill)
            player.GenerateStatusEffectByStateName(name, WeaponSlot, int.MinValue, int.MaxValue, player);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && player.IsAlive();

    public override void StateEnded(Vantrels machine)
    {
        if (player != null)
        {
            if (isSkill)
                player.RemoveStatusEffectByStateName(name, WeaponSlot, int.MaxValue, player);
            player.SetMovable(false);
        }
        base.StateEnded(machine);
    }
}
