namespace Engine;

/// <summary>On or off. Of the toggles of one group in a panel, one is on at a time.</summary>
public sealed class Toggle : Control
{
    private static int choices;

    private bool value;

    /// <summary>Later choices have higher numbers, also those on hidden panels.</summary>
    private int choice;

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
        if (value && Group != 0)
            SwitchOthersOff();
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
        if (value)
            choice = ++choices;
        if (!IsRunning)
            return;
        ShowMark();
        if (value && Group != 0)
            SwitchOthersOff();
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
            if (other == this || other.Group != Group)
                continue;
            if (other.value && other.choice > choice)
                value = false;
            else
                other.Set(false);
        }
    }
}
