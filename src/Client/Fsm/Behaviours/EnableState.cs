/*
 * Init looks up what there is to switch, then applies startOption if its flag is set; StateEnded
 * does the same with endOption. Change splits an option into its collider and renderer parts. Each
 * part goes through the Character if the object has one, else through the cached component arrays.
 * Earlier settings aren't saved, so only endOption can undo the start.
 */
using Engine;
using Lockstep.Collision;

/// <summary>Does for any object what <see cref="CharacterEnableState"/> does for a character.</summary>
public class EnableState : AnimationBasedState
{
    public enum EnableMode
    {
        NoChange,
        Enable,
        Disable,
    }

    /// <summary>What happens to colliders and renderers.</summary>
    [Data]
    public class ChangeOption
    {
        public EnableMode colliderMode;
        public EnableMode rendererMode;
    }

    public bool changeAtStart;
    public ChangeOption startOption = new();
    public bool changeAtEnd;
    public ChangeOption endOption = new();

    // Looked up on the first entry; colliders and renderers only where there is no character.
    private Character? character;
    private KvColliderProxy[]? colliders;
    private Renderer[]? renderers;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        character ??= machine.GetComponent<Character>();
        if (character == null)
        {
            // Inactive children are included, so that they have the right setting when they become
            // active later. The arrays are kept for later entries, so children added after the
            // first one aren't switched.
            colliders ??= machine.SceneObject.GetComponentsInChildren<KvColliderProxy>(includeInactive: true);
            renderers ??= machine.SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true);
        }
        if (changeAtStart)
            Change(startOption);
    }

    public override void StateEnded(Vantrels machine)
    {
        if (changeAtEnd)
            Change(endOption);
        base.StateEnded(machine);
    }

    public void Change(ChangeOption option)
    {
        if (option.colliderMode != EnableMode.NoChange)
            EnableColliders(option.colliderMode == EnableMode.Enable);
        if (option.rendererMode != EnableMode.NoChange)
            EnableRenderers(option.rendererMode == EnableMode.Enable);
    }

    private void EnableColliders(bool enabled)
    {
        character.OrNone()?.EnableCollider(enabled);
        // With a character the array is still null, and the loop runs over nothing.
        foreach (KvColliderProxy collider in colliders ?? [])
            collider.Enabled = enabled;
    }

    private void EnableRenderers(bool enabled)
    {
        character.OrNone()?.EnableRender(enabled);
        foreach (Renderer renderer in renderers ?? [])
            renderer.Enabled = enabled;
    }
}
