using Engine;

/// <summary>Hands all that the player does to its object on to another one.</summary>
public class UIForwardAllEvents : Component, IMessageReceiver
{
    public SceneObject? target;

    // Where the target is found when it isn't set: below which panel, and by which path.
    public string targetRoot = "";
    public string targetName = "";

    void IMessageReceiver.OnMessage(string name, object? argument) => Forward(name, argument);

    protected override void OnEnabled()
    {
        if (!target.IsAlive() && targetName != "")
            target = UIUtils.FindUIObject(targetRoot, targetName);
        Forward("OnEnable");
    }

    protected override void OnDisabled() => Forward("OnDisable");

    /// <summary>A message is no call of the engine: whatever belongs to the target's own showing and hiding doesn't run.</summary>
    private void Forward(string name, object? argument = null) => target.OrNone()?.SendMessage(name, argument);
}
