/// <summary>The end of a projectile: the room removes it at the end of the step.</summary>
public class ProjectileDeadState : GameObjectBaseState
{
    public override void Init(Vantrels machine, InitParam? param) =>
        machine.GetComponent<Projectile>()?.IsDestroy = true;
}
