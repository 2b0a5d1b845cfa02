/// <summary>What a message makes happen. Each message gets a command of its own.</summary>
public class ControllerCommand
{
    public virtual void Execute(FacadeMessage message) { }
}
