namespace EventHandler;

/// <summary>Opens or closes something that the scripts show.</summary>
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

        /// <summary>It is remembered, so that it opens once for each player, ever.</summary>
        NeverTriggered,
    }

    public Mode mode;

    /// <summary>What opens it; it always closes.</summary>
    public CoditionType openCondition;

    /// <summary>Seconds until then.</summary>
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
