/// <summary>Sets which opponents players face while running.</summary>
public class RoomLookAtTargetBehavoir : RoomBehavior
{
    public enum LockAtTargetType
    {
        IgnoreTarget,
        OneOpponent,
        MultiOpponent,
    }

    private int lastValue;

    public LockAtTargetType lookAtTargetOnRunning;

    /// <summary>Restores the previous setting at the end.</summary>
    public bool resetOnEnd;

    protected override void OnActivatedInternal()
    {
        lastValue = RoomStatic.status.lookAtTargetOnRunning;
        RoomStatic.SetRoomLockTargetType((int)lookAtTargetOnRunning);
    }

    protected override void OnFinishedInternal()
    {
        if (resetOnEnd)
            RoomStatic.SetRoomLockTargetType(lastValue);
    }
}
