using Engine;

/// <summary>
/// Sets whether gestures on the scene ignore touches on panels, for other rooms. Those of the game always do.
/// </summary>
public class UICompatibility : Component
{
    public void SetCompatibility(bool value) => World.Ui.ShieldsScene = value;
}
