using Engine;

/// <summary>Creates the managers that live as long as the game.</summary>
public class StartUpCommand : ControllerCommand
{
    private const string Generator = "GlobalGenerator";

    public override void Execute(FacadeMessage message)
    {
        World.Current.Find(Generator)?.GetOrAddComponent<UpdateView>();
        AppFacade.Instance.RegisterCommand<SocketCommand>(SocketCommand.Message);
        Managers.AddAll();
    }
}
