/// <summary>Holds while a player is in a certain condition.</summary>
public class PlayerStatusTrigger : PlayerBaseTrigger
{
    [Flags]
    public enum Status
    {
        None = 0,
        AIEnabled = 4,
    }

    public Status status;

    public override bool Evaluate(Vantrels machine) =>
        base.Evaluate(machine) && (!HasStatus(Status.AIEnabled) || player!.IsAIOn && !RoomStatic.status.isBattleEnded);

    public bool HasStatus(Status s) => (status & s) != 0;
}
