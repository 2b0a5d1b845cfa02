using Engine;

/// <summary>The managers and messages of the running game.</summary>
public class AppFacade : Facade
{
    private const string Start = "StartUp";

    private static AppFacade? instance;

    private readonly World world = World.Current;

    private AppFacade() => RegisterCommand<StartUpCommand>(Start);

    public static AppFacade Instance => instance?.world == World.Current ? instance : instance = new();

    /// <summary>Brings all managers, the first time that it is called.</summary>
    public void StartUp()
    {
        SendMessageCommand(Start);
        RemoveCommand(Start);
    }
}
