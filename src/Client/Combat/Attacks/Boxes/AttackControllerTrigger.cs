using Engine;

/// <summary>The base of triggers that look at what the machine's object attacks with. Without that they never hold.</summary>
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
