/// <summary>Says whom players face while they run.</summary>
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

    /// <summary>The end brings back what was valid before.</summary>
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
