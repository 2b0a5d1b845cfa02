using Engine;

/// <summary>Turns parts of the display and of the game off and on, to find out what is slow or wrong.</summary>
internal static class SceneSwitches
{
    public static void EnableAll<T>(bool enable)
        where T : Component
    {
        foreach (T component in World.Current.FindAll<T>(includeInactive: true))
            component.Enabled = enable;
    }

    /// <summary>Renderers that were disabled at first stay disabled. Derived types aren't changed.</summary>
    public static void EnableRenderers<T>(bool enable)
        where T : Renderer
    {
        foreach (T renderer in World.Current.FindAll<T>(includeInactive: true))
        {
            if (renderer.GetType() != typeof(T))
                continue;
            if (UILuaHelper.GetExtraInfo(renderer.Transform) is not bool wasEnabled)
                UILuaHelper.AttachExtraInfo(renderer.Transform, wasEnabled = renderer.Enabled);
            renderer.Enabled = enable && wasEnabled;
        }
    }

    public static void EnableGameLogic(bool enable) => DeveloperOrders.Give(SwitchGameLogic, enable);

    /// <summary>Also of characters that are hidden at the moment.</summary>
    internal static void SwitchGameLogic(int on)
    {
        foreach (Vantrels machine in World.Current.FindAll<Vantrels>(includeInactive: true))
            machine.SetActive(on != 0);
        foreach (Character character in World.Current.FindAll<Character>(includeInactive: true))
            character.Enabled = on != 0;
    }
}
