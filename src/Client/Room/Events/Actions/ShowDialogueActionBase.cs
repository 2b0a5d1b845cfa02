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

        /// <summary>The dialogue is remembered, so that it opens once for each player, ever.</summary>
        NeverTriggered,
    }

    public Mode mode;

    /// <summary>When the dialogue opens. It closes in any case.</summary>
    public CoditionType openCondition;

    /// <summary>Seconds until the dialogue opens or closes.</summary>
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
