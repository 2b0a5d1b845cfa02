using Engine;
using Lockstep;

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

    /// <summary>Takes effect in the next simulated step, and only in a battle that no other client simulates.</summary>
    public static void EnableGameLogic(bool enable) =>
        InNextStep(() =>
        {
            foreach (Vantrels machine in World.Current.FindAll<Vantrels>())
                machine.SetActive(enable);
            foreach (Character character in World.Current.FindAll<Character>())
                character.Enabled = enable;
        });

    /// <summary>Runs work in the next step; at once without a simulation, and never in a shared room.</summary>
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
