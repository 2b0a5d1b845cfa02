/// <summary>The end: the room takes the projectile away before the step is over.</summary>
public class ProjectileDeadState : GameObjectBaseState
{
    public override void Init(Vantrels machine, InitParam? param) =>
        machine.GetComponent<Projectile>()?.IsDestroy = true;
}
