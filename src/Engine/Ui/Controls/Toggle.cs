namespace Engine;

/// <summary>On or off. Of the toggles of one group in a panel, one is on at a time.</summary>
public sealed class Toggle : Control
{
    private bool value;

    /// <summary>What is shown while the toggle is on.</summary>
    public SceneObject? Mark
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                ShowMark();
        }
    }

    /// <summary>The number of the group; 0 for none.</summary>
    public int Group { get; set; }

    /// <summary>Allows all toggles of the group to be off.</summary>
    public bool AllowsNone { get; set; }

    public bool Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>Called with the toggle that changed, after the calls from data.</summary>
    public Action<Toggle>? Changed { get; set; }

    public Call[] Calls { get; set; } = [];

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark();
    }

    private void OnClick()
    {
        if (!value || Group == 0 || AllowsNone)
            Set(!value);
    }

    private void Set(bool newValue)
    {
        if (value == newValue)
            return;
        value = newValue;
        if (value && Group != 0)
            SwitchOthersOff(); // On hidden panels, too.
        if (!IsRunning)
            return;
        ShowMark();
        Call.RunAll(Calls);
        Changed?.Invoke(this);
    }

    private void ShowMark()
    {
        if (Mark.IsAlive())
            Mark.SetActive(value);
    }

    private void SwitchOthersOff()
    {
        SceneObject top = (SceneObject.GetComponentInParent<Panel>()?.Transform ?? Transform.Root).SceneObject;
        foreach (Toggle other in top.GetComponentsInChildren<Toggle>(includeInactive: true))
        {
            if (other != this && other.Group == Group)
                other.Set(false);
        }
    }
}
