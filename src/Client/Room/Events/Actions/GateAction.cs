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

    private readonly HashSet<SceneObject> missing = [];

    protected override void Change()
    {
        foreach (SceneObject? item in gates)
        {
            if (!item.IsAlive())
                continue;
            Gate? gate = item.GetComponentInChildren<Gate>();
            if (gate == null && missing.Add(item))
                Log.Warning($"[{SceneObject.Scene.Name}] {SceneObject.Path}: {item.Path} has no gate, or is hidden");
            if (mode == Mode.Close)
                gate?.Close();
            else
                gate?.Open();
        }
    }
}
