using Engine;

/// <summary>Tells when a text field's text is handed in.</summary>
public class UIInputHelper : Component
{
    public delegate void OnSubmitDelegate();

    [NotData]
    public OnSubmitDelegate? onSubmit { get; set; }

    protected override void OnStart() => GetComponent<InputField>()?.Submitted += _ => onSubmit?.Invoke();
}
