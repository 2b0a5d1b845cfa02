using Engine;

/// <summary>A player has picked the item: it is hidden at once, while its last effects play.</summary>
public class DropItemDisappearState : DropItemBaseState
{
    /// <summary>The effects on the player who picked the item.</summary>
    public BaseFX[] stateFXsOnTarget = [];

    protected override bool stopOtherFXs => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (dropItem == null)
            return;
        dropItem.EnableRender(false);
        dropItem.EnableCollider(false);
        dropItem.DisableUIInfo();
        dropItem.moveAgent?.Enabled = false;
        StateComponent.PlayFX(dropItem.GetPickingTarget()?.SceneObject ?? machine.SceneObject, stateFXsOnTarget);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        dropItem?.ClearFXs();
        dropItem?.PickedDisappeared();
    }

    public override void StateEnded(Vantrels machine)
    {
        StateComponent.StopFX(stateFXsOnTarget);
        base.StateEnded(machine);
    }
}
