using Engine;

/// <summary>Forwards all messages of its object, such as clicks, to another one.</summary>
public class UIForwardAllEvents : Component, IMessageReceiver
{
    public SceneObject? target;

    // How to find the target if it isn't set: the name of its panel, and its path in there.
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

    /// <summary>Messages don't run the engine's own calls on the target, such as OnEnabled.</summary>
    private void Forward(string name, object? argument = null) => target.OrNone()?.SendMessage(name, argument);
}
