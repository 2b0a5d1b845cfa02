using Engine;

/// <summary>The reward is hidden at once, and returns to its pool when its last effects are over.</summary>
public class RewardDisappearState : RewardBaseState
{
    /// <summary>The effects on the player who picked the reward.</summary>
    public BaseFX[] stateFXsOnTarget = [];

    protected override bool stopOtherFXs => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (reward == null)
            return;
        reward.EnableRender(false);
        reward.EnableCollider(false);
        reward.DisableUIInfo();
        reward.moveAgent?.Enabled = false;
        StateComponent.PlayFX(reward.GetPickingTarget() ?? machine.SceneObject, stateFXsOnTarget);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        reward?.ClearFXs();
        if (World.Pools.Find(PoolKey.REWARD)?.Despawn(machine.SceneObject) != true)
            machine.SceneObject.Destroy();
    }

    public override void StateEnded(Vantrels machine)
    {
        StateComponent.StopFX(stateFXsOnTarget);
        base.StateEnded(machine);
    }
}
