/*
 * Polls the manager's flag without latching it; while there is no manager, it doesn't hold.
 */
namespace EventHandler;

/// <inheritdoc cref="RbcLoadingCompleted"/>
public class LoadingCompletedCondition : BaseCondition
{
    public override void Init() { }

    public override bool Evaluate() => GameStatusManager.Instance?.isLoadingCompleted == true;
}
