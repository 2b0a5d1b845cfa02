using Engine;

/// <summary>The managers and messages of the running game.</summary>
public class AppFacade : Facade
{
    private static AppFacade? instance;

    static AppFacade() => World.Changed += static () => instance = null;

    private AppFacade() => RegisterCommand<StartUpCommand>(NotiConst.START_UP);

    public static AppFacade Instance => instance ??= new();

    /// <summary>Creates all managers, on the first call only.</summary>
    public void StartUp()
    {
        SendMessageCommand(NotiConst.START_UP);
        RemoveCommand(NotiConst.START_UP);
    }
}
