using Engine;

public partial class InputManager
{
    /// <summary>A key went down or up in this frame while others were held, and nobody has used that yet. It is used now.</summary>
    /// <param name="prekey">At least one of these is held; none for any.</param>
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
