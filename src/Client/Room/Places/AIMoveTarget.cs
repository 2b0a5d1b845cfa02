/// <summary>A place that robots may walk to until a player has been there.</summary>
public class AIMoveTarget : AIMoveTargetBase
{
    public bool isFinished { get; private set; }

    public override bool IsAvaiable() => base.IsAvaiable() && !isFinished;
}
