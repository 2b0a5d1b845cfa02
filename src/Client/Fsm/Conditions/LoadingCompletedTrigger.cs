/// <summary>Holds once the scene has loaded. Each client loads for itself, so nothing that fights may go by it.</summary>
public class LoadingCompletedTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => GameStatusManager.Instance?.isLoadingCompleted == true;
}
