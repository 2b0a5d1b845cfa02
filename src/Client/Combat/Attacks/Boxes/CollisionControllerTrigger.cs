using Engine;

/// <summary>Holds once the object's attack boxes have touched something of certain kinds.</summary>
public class CollisionControllerTrigger : AttackControllerTrigger<CollisionAttackController>
{
    public CollisionAttackController.CollisionMask collisionMask;

    /// <summary>Earlier contacts no longer count.</summary>
    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        controller?.Reset();
    }

    public override bool Evaluate(Vantrels machine) =>
        controller.IsAlive() && (controller.collisionMask & collisionMask) != 0;
}
