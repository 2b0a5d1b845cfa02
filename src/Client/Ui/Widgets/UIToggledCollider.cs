using Engine;

/// <summary>Enables and disables touch areas with the toggle on its object.</summary>
public class UIToggledCollider : Component
{
    /// <summary>Enabled while the toggle is on.</summary>
    public TouchArea[] activate = [];

    /// <summary>Enabled while the toggle is off.</summary>
    public TouchArea[] deactivate = [];

    protected override void OnCreated() => GetComponent<Toggle>()?.Changed += Toggle;

    /// <summary>The toggle may have changed before.</summary>
    protected override void OnEnabled()
    {
        if (GetComponent<Toggle>() is { } toggle)
            Toggle(toggle);
    }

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
