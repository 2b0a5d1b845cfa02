using Lockstep;

/// <summary>Leads to a move while the player holds a battle key. Each weapon brings its own move.</summary>
public class KeyTrigger : BaseTrigger
{
    public BattleKeyType key;
    public string stateName = "";

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        transitionState = machine.GetStateByName(stateName);
    }

    public override bool Evaluate(Vantrels machine) =>
        LockstepManager.Room is { } room && room.GetInputManager(room.SelfPlayerID)?.IsBattleKeyDown(key) == true;
}
