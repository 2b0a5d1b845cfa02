using Engine;

/// <summary>Shows the animations of a state machine with a clip player.</summary>
public class LegacyAnimationCallback : Component
{
    /// <summary>Switches clips without a cross-fade.</summary>
    public bool ignoreTransTime;

    private ClipPlayer? player;
    private Vantrels? machine;

    public string GetCurrentStateName() => machine?.currentState?.name ?? "";

    public string GetPrevStateName() => machine?.previousState?.name ?? "";

    public void OnAnimationState(AIAnimationState? a)
    {
        if (Prepare(player, a) is not { } clip)
            return;
        if (machine?.currentState is AnimationBasedState state)
            clip.Speed *= 1f + state.GetAnimationSpeedEnhancement().ToFloat();
        if (player!.IsPlaying(clip.Name) && clip.WrapMode != WrapMode.Loop)
            player.Stop(clip.Name);
        player.CrossFade(clip.Name, ignoreTransTime ? 0f : a!.defaultTransitionTime.ToFloat());
    }

    /// <summary>
    /// Finds the clip of an animation and sets its wrap mode and speed; null when there is nothing to play.
    /// </summary>
    internal static ClipState? Prepare(ClipPlayer? player, AIAnimationState? a)
    {
        if (!player.IsAlive() || a == null)
            return null;
        if (player[a.name] is not { } clip)
        {
            Log.Warning($"The animation state \"{a.name}\" couldn't be found.");
            return null;
        }
        clip.WrapMode = a.animationWrapMode;
        clip.Speed = a.speed.ToFloat();
        return clip;
    }

    protected override void OnCreated()
    {
        player = SceneObject.GetComponentInChildren<ClipPlayer>();
        machine = GetComponent<Vantrels>();
        if (player == null)
            Log.Warning($"No animation component found for [{SceneObject.Name}]");
        if (machine == null)
            Log.Warning($"No Vantrels component found for [{SceneObject.Name}]");
    }
}
