using Lockstep;

/// <summary>Leads to a move while the player on this machine holds a key of the battle. The move comes with the weapon.</summary>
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
