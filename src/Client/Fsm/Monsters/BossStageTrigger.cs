/// <summary>Never holds: bosses have no stages of their own.</summary>
public class BossStageTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => false;
}
