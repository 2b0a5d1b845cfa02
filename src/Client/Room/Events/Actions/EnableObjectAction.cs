using Engine;

namespace EventHandler;

/// <summary>Switches objects on or off.</summary>
public class EnableObjectAction : FightAction
{
    public enum Mode
    {
        Enable,
        Disable,
    }

    public Mode mode;
    public SceneObject?[] objects = [];

    protected override void Change() => objects.SetActive(mode == Mode.Enable);
}
