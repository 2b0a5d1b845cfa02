using Engine;

namespace Vantrel;

/// <summary>Shows the animations of a state machine with a clip player that sits somewhere on the figure.</summary>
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
