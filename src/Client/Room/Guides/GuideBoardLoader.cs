using Engine;

/// <summary>
/// A board with a floating tip above it, by default shown while the player on this machine is in the board's trigger.
/// The HUD displays it.
/// </summary>
public class GuideBoardLoader : Component, ITriggerListener
{
    private bool isOpen;

    /// <summary>The events that can open or close the tip.</summary>
    public enum Condition
    {
        OnBoardEnabled,
        OnBoardDisabled,
        OnPlayerEnter,
        OnPlayerLeave,
    }

    public string guideBoardID = "";

    /// <summary>The tip's height above the board's collider.</summary>
    public float tipHeightOffset = 0.1f;

    public Condition openCondition = Condition.OnPlayerEnter;
    public Condition closeCondition = Condition.OnPlayerLeave;

    /// <summary>Whether the HUD was told the tip's position.</summary>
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

    /// <summary>No event follows that would close the tip, even if the player walks away.</summary>
    protected override void OnDisabled()
    {
        Check(Condition.OnBoardDisabled);
        if (isOpen && openCondition != Condition.OnBoardDisabled)
            ShowTip(false, "");
    }

    /// <summary>
    /// Registers the tip in the first frame, when the HUD is listening, or later if the board gets its collider later.
    /// </summary>
    protected override void OnFrame()
    {
        if (isFlatingTipAdded || Bodies.GetInteractiveCollider(SceneObject) is not { } body)
            return;
        Transform pivot = Bodies.GetFloatingPivot(body.Transform, GameConsts.HUD_TEXT_PIVOT, tipHeightOffset);
        isFlatingTipAdded = true;
        Messenger.Broadcast(MessengerEvents.ON_ADD_TIP_TEXT, SceneObject, pivot);
        // If the tip was opened before it had a position, show it now.
        if (isOpen)
            CheckOpen(openCondition);
    }

    protected override void OnDestroyed() => Messenger.Broadcast(MessengerEvents.ON_REMOVE_TIP_TEXT, SceneObject);

    void ITriggerListener.OnTriggerEnter(Collider other) => CheckPlayer(other, Condition.OnPlayerEnter);

    void ITriggerListener.OnTriggerExit(Collider other) => CheckPlayer(other, Condition.OnPlayerLeave);

    private void CheckPlayer(Collider other, Condition condition)
    {
        if (IsRunning && other.GetComponent<Player>() is { } player && player == RoomStatic.GetSelfPlayer())
            Check(condition);
    }

    private void ShowTip(bool isShown, string text)
    {
        isOpen = isShown;
        Messenger.Broadcast(MessengerEvents.ON_SHOW_TIP_TEXT, SceneObject, isShown, text);
    }
}
