namespace EventHandler;

/// <summary>Opens or closes a dialogue or tip of the scripts.</summary>
public abstract class ShowDialogueActionBase : BaseAction
{
    public enum Mode
    {
        Open,
        Close,
    }

    public enum CoditionType
    {
        None,
        StageNotCompleted,

        /// <summary>Opens only once for each player. This is stored permanently.</summary>
        NeverTriggered,
    }

    public Mode mode;

    /// <summary>The condition for opening. Closing needs none.</summary>
    public CoditionType openCondition;

    /// <summary>Seconds until it opens or closes.</summary>
    public float delay;

    protected bool IsRecorded => openCondition == CoditionType.NeverTriggered;

    public override void Execute(EventHandlerHandler handler) => After(delay, OpenOrClose);

    public abstract void OnOpen();

    public abstract void OnClose();

    public abstract bool IsTriggered();

    public virtual bool CheckCondition() =>
        openCondition switch
        {
            CoditionType.StageNotCompleted => !RoomStatic.status.isCompleted,
            CoditionType.NeverTriggered => !IsTriggered(),
            _ => true,
        };

    private void OpenOrClose()
    {
        if (mode == Mode.Close)
            OnClose();
        else if (CheckCondition())
            OnOpen();
    }
}
