using Engine;

/// <summary>Lets areas take touches or not, as its toggle stands.</summary>
public class UIToggledCollider : Component
{
    /// <summary>Open while the toggle is on.</summary>
    public TouchArea[] activate = [];

    /// <summary>What can be touched while the toggle is off.</summary>
    public TouchArea[] deactivate = [];

    protected override void OnCreated() => GetComponent<Toggle>()?.Changed += Toggle;

    private void Toggle(Toggle toggle)
    {
        if (!Enabled)
            return;
        Open(activate, toggle.Value);
        Open(deactivate, !toggle.Value);
    }

    private static void Open(TouchArea[] areas, bool isOpen)
    {
        foreach (TouchArea area in areas)
            area.OrNone()?.Enabled = isOpen;
    }
}
