namespace Engine;

public sealed class Button : Control
{
    /// <summary>Called on each click, after the calls from data.</summary>
    public Action? Clicked { get; set; }

    public Call[] Calls { get; set; } = [];

    private void OnClick()
    {
        Call.RunAll(Calls);
        Clicked?.Invoke();
    }
}
