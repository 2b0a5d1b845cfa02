using Engine;

/// <summary>
/// A board with a tip that floats above it, at first while the player on this machine is within the board's trigger. The
/// battle's display shows it.
/// </summary>
public class GuideBoardLoader : Component, ITriggerListener
{
    private bool isOpen;

    /// <summary>What can open or close the tip.</summary>
    public enum Condition
    {
        OnBoardEnabled,
        OnBoardDisabled,
        OnPlayerEnter,
        OnPlayerLeave,
    }

    public string guideBoardID = "";

    /// <summary>How far above the board's body the tip floats.</summary>
    public float tipHeightOffset = 0.1f;

    public Condition openCondition = Condition.OnPlayerEnter;
    public Condition closeCondition = Condition.OnPlayerLeave;

    /// <summary>The display knows where the tip goes.</summary>
    [NotData]
    public bool isFlatingTipAdded;

    public void Check(Condition condition)
    {
        CheckOpen(condition);
        CheckClose(condition);
    }

    public void CheckOpen(Condition condition)
    {
        if (condition == openCondition)
            ShowTip(true, GuideBoardDataManager.GetGuideBoardText(guideBoardID));
    }

    public void CheckClose(Condition condition)
    {
        if (condition == closeCondition)
            ShowTip(false, "");
    }

    protected override void OnEnabled() => Check(Condition.OnBoardEnabled);

    protected override void OnDisabled() => Check(Condition.OnBoardDisabled);

    /// <summary>Not before the first frame, when the display is there to listen. A board may also get its body late.</summary>
    protected override void OnFrame()
    {
        if (isFlatingTipAdded || Bodies.GetInteractiveCollider(SceneObject) is not { } body)
            return;
        Transform pivot = Bodies.GetFloatingPivot(body.Transform, GameConsts.HUD_TEXT_PIVOT, tipHeightOffset);
        isFlatingTipAdded = true;
        Messenger.Broadcast(MessengerEvents.ON_ADD_TIP_TEXT, SceneObject, pivot);
        // What was opened earlier had no place to show.
        if (isOpen)
            CheckOpen(openCondition);
    }

    protected override void OnDestroyed() => Messenger.Broadcast(MessengerEvents.ON_REMOVE_TIP_TEXT, SceneObject);

    void ITriggerListener.OnTriggerEnter(Collider other) => CheckPlayer(other, Condition.OnPlayerEnter);

    void ITriggerListener.OnTriggerExit(Collider other) => CheckPlayer(other, Condition.OnPlayerLeave);

    private void CheckPlayer(Collider other, Condition condition)
    {
        if (other.GetComponent<Player>() is { } player && player == RoomStatic.GetSelfPlayer())
            Check(condition);
    }

    private void ShowTip(bool isShown, string text)
    {
        isOpen = isShown;
        Messenger.Broadcast(MessengerEvents.ON_SHOW_TIP_TEXT, SceneObject, isShown, text);
    }
}
