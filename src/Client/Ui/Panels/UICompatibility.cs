using Engine;

/// <summary>Sets whether gestures on the scene ignore touches on panels. Called by scene data.</summary>
public class UICompatibility : Component
{
    public void SetCompatibility(bool value) => World.Ui.ShieldsScene = value;
}
