using Engine;
using Lockstep;

/// <summary>Switches parts of the picture and of the game off and on, for whoever looks for what is slow or wrong.</summary>
internal static class SceneSwitches
{
    public static void EnableAll<T>(bool enable)
        where T : Component
    {
        foreach (T component in World.Current.FindAll<T>(includeInactive: true))
            component.Enabled = enable;
    }

    /// <summary>Those that were off at the first switch stay off. Derived kinds have a switch of their own.</summary>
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

    /// <summary>From the next simulated step on, and only where no other client simulates the same battle.</summary>
    public static void EnableGameLogic(bool enable) =>
        InNextStep(() =>
        {
            foreach (Vantrels machine in World.Current.FindAll<Vantrels>())
                machine.SetActive(enable);
            foreach (Character character in World.Current.FindAll<Character>())
                character.Enabled = enable;
        });

    /// <summary>Does at once what no simulation runs for, and nothing in a room that is shared.</summary>
    public static void InNextStep(Action work)
    {
        if (LockstepManager.Instance is not { } simulation)
            work();
        else if (simulation.isLocalPlaying)
            simulation.InNextStep(work);
        else
            Log.Warning("Other players simulate this battle too: it can't be changed for one alone");
    }
}
