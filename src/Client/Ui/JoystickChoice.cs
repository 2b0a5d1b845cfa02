using Engine;

/// <summary>Lets the player choose where the sticks are while he holds them. Only fingers hold them, so that others don't see it.</summary>
public class JoystickChoice : Component
{
    /// <summary>In the order of <see cref="UIJoystick.Mode"/>.</summary>
    public Toggle[] modes = [];

    protected override void OnStart()
    {
        SceneObject.SetActive(World.Input.HasTouch);
        modes.Offer(GameSettings.joystickMode, GameSettings.SetJoystickMode);
    }
}
