/*
 * Polls the manager's current flag, so it stops holding once a view is unloaded.
 */
namespace EventHandler;

/// <inheritdoc cref="RbcEnterSceneCondition"/>
public class EnterSceneCondition : BaseCondition
{
    public override void Init() { }

    public override bool Evaluate() => GameStatusManager.Instance?.isEnteredScene == true;
}
