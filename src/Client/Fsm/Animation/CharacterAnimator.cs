using Engine;

namespace Vantrel;

/// <summary>Plays the animations of a state machine on a clip player of its object, or of a child or parent.</summary>
public class CharacterAnimator : Component
{
    private ClipPlayer? player;

    public void OnAnimationState(AIAnimationState? a)
    {
        if (LegacyAnimationCallback.Prepare(player, a) is { } clip)
            player!.CrossFade(clip.Name);
    }

    protected override void OnCreated()
    {
        player = SceneObject.GetComponentInChildren<ClipPlayer>() ?? SceneObject.GetComponentInParent<ClipPlayer>();
        if (player == null)
            Log.Warning($"No animation component found for the '{SceneObject.Name}' object or child objects");
    }
}
