using Engine;

/// <summary>True when a player has picked the item.</summary>
public class IsDropItemPickedTrigger : BaseTrigger
{
    private DropItem? dropItem;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        dropItem = dropItem.OrNone() ?? machine.GetComponent<DropItem>();
    }

    public override bool Evaluate(Vantrels machine) => dropItem is { isPicked: true };
}
