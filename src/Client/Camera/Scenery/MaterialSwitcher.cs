using Engine;

/// <summary>Has two looks.</summary>
public class MaterialSwitcher : Component
{
    public void Toggle(bool turnOn) { }
}
