using Engine;

/// <summary>Lets the player choose the mode of the joysticks, for later runs as well. Hidden on devices without a touchscreen.</summary>
public class JoystickChoice : Component
{
    /// <summary>In the order of <see cref="UIJoystick.Mode"/>.</summary>
    public Toggle[] modes = [];

    protected override void OnStart()
    {
        SceneObject.SetActive(World.Input.HasTouch);
        modes.Offer(GameSettings.joystickMode, Choose);
    }

    private static void Choose(int mode)
    {
        GameSettings.SetJoystickMode(mode);
        GameSettings.Store.SetInt(GameSettings.JOYSTICK_KEY, mode);
    }
}
