/*
 * Init applies startOption and StateEnded applies endOption, each only if its flag is set. Both go
 * through Change, which treats colliders and renderers separately. Nothing is remembered or
 * restored: what the start switches off stays off after the state unless endOption switches it on.
 */
using Engine;

/// <summary>Switches a character's renderers and colliders on or off at the state's start and end.</summary>
public class CharacterEnableState : CharacterBaseState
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

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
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
        // NoChange is ruled out first, so the comparison with Enable yields false only for
        // Disable.
        if (option.colliderMode != EnableMode.NoChange)
            character.OrNone()?.EnableCollider(option.colliderMode == EnableMode.Enable);
        if (option.rendererMode != EnableMode.NoChange)
            character.OrNone()?.EnableRender(option.rendererMode == EnableMode.Enable);
    }
}
