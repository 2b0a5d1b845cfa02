using Engine;

/// <summary>Says whether gestures on the scene leave touches on panels alone. Something in a scene calls it.</summary>
public class UICompatibility : Component
{
    public void SetCompatibility(bool value) => World.Ui.ShieldsScene = value;
}
