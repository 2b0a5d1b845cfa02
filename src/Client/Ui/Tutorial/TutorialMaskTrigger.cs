using Engine;

/// <summary>Stores whether the player is pressing the place that a lesson shows.</summary>
public class TutorialMaskTrigger : Component
{
    public bool pressed { get; private set; }

    protected override void OnDisabled() => pressed = false;

    private void OnPress(bool isPressed) => pressed = isPressed;
}
