using Engine;

namespace EventHandler;

/// <summary>Opens or closes gates.</summary>
public class GateAction : BaseAction
{
    public enum Mode
    {
        Open,
        Close,
    }

    public SceneObject?[] gates = [];
    public Mode mode;

    public override void Execute(EventHandlerHandler handler) => this.InNextStep(Move);

    private void Move()
    {
        foreach (SceneObject? item in gates)
        {
            Gate? gate = item.OrNone()?.GetComponentInChildren<Gate>();
            if (mode == Mode.Close)
                gate?.Close();
            else
                gate?.Open();
        }
    }
}
