using Engine;

namespace EventHandler;

/// <summary>Switches objects on or off.</summary>
public class EnableObjectAction : BaseAction
{
    public enum Mode
    {
        Enable,
        Disable,
    }

    public Mode mode;
    public SceneObject?[] objects = [];

    public override void Execute(EventHandlerHandler handler) =>
        this.InNextStep(() => objects.SetActive(mode == Mode.Enable));
}
