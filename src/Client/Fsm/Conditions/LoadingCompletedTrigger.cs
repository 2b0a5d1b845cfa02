/// <summary>
/// Holds once the scene has loaded. Clients finish loading at different times, so no simulated fighter may depend on
/// it.
/// </summary>
public class LoadingCompletedTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => GameStatusManager.Instance?.isLoadingCompleted == true;
}
