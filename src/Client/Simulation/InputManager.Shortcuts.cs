using Engine;

public partial class InputManager
{
    /// <summary>
    /// Whether a key was pressed or released in this frame with modifiers held. Marks the event as used, so that it
    /// counts only once.
    /// </summary>
    /// <param name="prekey">At least one of these must be held; None for no condition.</param>
    public static bool IsCombinationKey(KeyModifiers prekey, Key postkey, bool isDown = true)
    {
        foreach (KeyEvent change in World.Current.Input.KeyEvents)
        {
            bool isMeant = prekey == KeyModifiers.None || (change.Modifiers & prekey) != 0;
            if (change.IsUsed || !isMeant || change.Key != postkey || change.IsDown != isDown)
                continue;
            change.Use();
            return true;
        }
        return false;
    }
}
