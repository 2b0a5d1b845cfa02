/// <summary>Handles a message. Each message gets a new command.</summary>
public class ControllerCommand
{
    public virtual void Execute(FacadeMessage message) { }
}
