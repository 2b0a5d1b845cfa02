namespace EventHandler;

/// <summary>Holds after the battle has ended with a certain result.</summary>
public class BattleEndCondition : BaseCondition
{
    private bool matched;

    public GameConsts.BattleResultType battleResult;

    public override void Init() { }

    public override bool Evaluate() => matched;

    protected override void OnCreated() =>
        this.Listen<double>(MessengerEvents.ON_BATTLE_END, result => matched |= (int)result == (int)battleResult);
}
