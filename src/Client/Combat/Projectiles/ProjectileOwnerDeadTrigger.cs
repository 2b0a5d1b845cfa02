using Engine;

/// <summary>Holds when the projectile's owner is dead or gone.</summary>
public class ProjectileOwnerDeadTrigger : AttackControllerTrigger<ProjectileController>
{
    public override bool Evaluate(Vantrels machine) => controller.IsAlive() && !Targeting.IsValid(controller.owner);
}
