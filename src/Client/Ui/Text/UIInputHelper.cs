using Engine;

/// <summary>Calls back when the text field on the same object is submitted.</summary>
public class UIInputHelper : Component
{
    public delegate void OnSubmitDelegate();

    [NotData]
    public OnSubmitDelegate? onSubmit { get; set; }

    protected override void OnStart() => GetComponent<InputField>()?.Submitted += _ => onSubmit?.Invoke();
}
