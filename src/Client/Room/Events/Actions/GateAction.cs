using Engine;

namespace EventHandler;

/// <summary>Opens or closes gates.</summary>
public class GateAction : FightAction
{
    public enum Mode
    {
        Open,
        Close,
    }

    public SceneObject?[] gates = [];
    public Mode mode;

    protected override void Change()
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
