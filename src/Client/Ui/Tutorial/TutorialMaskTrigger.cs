using Engine;

/// <summary>Knows whether the player holds the place down that a lesson shows.</summary>
public class TutorialMaskTrigger : Component
{
    public bool pressed { get; private set; }

    protected override void OnDisabled() => pressed = false;

    private void OnPress(bool isPressed) => pressed = isPressed;
}
