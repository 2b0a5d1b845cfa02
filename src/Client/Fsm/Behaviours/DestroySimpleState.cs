/// <summary>Destroys the object at once.</summary>
public class DestroySimpleState : GameObjectBaseState
{
    public override bool leadsIntoDeath => true;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        // The object goes on entry, without waiting for an animation or the state's finish.
        machine.SceneObject.Destroy();
    }
}
