using Engine;

/// <summary>
/// The base of triggers that check the attack controller of the machine's object. Without one they never hold.
/// </summary>
public abstract class AttackControllerTrigger<TController> : BaseTrigger
    where TController : CharacterAttackController
{
    [NotData]
    public TController? controller { get; private set; }

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        controller = controller.OrNone() ?? machine.GetComponent<TController>();
        if (controller == null)
            Log.Info($"{typeof(TController)} is missing for {GetType()} of game object [{machine.SceneObject.Name}]");
    }

    public override bool CanInvertResult() => controller.IsAlive();
}
