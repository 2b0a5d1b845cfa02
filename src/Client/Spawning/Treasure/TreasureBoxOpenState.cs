using Engine;

/// <summary>The box opens. Its contents are requested when the state is finished.</summary>
public class TreasureBoxOpenState : AnimationBasedState
{
    private TreasureBox? treasureBox;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        treasureBox = treasureBox.OrNone() ?? machine.Need<TreasureBox>(this);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        treasureBox?.OnOpenCompleted();
    }
}
