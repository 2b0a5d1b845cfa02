using Engine;

/// <summary>Holds when the projectile's target is dead or gone, or when it never had one.</summary>
public class ProjectileTargetDeadTrigger : AttackControllerTrigger<ProjectileController>
{
    public override bool Evaluate(Vantrels machine) => controller.IsAlive() && !Targeting.IsValid(controller.target);
}
