using Engine;
using Lockstep.Math;

/// <summary>
/// The base of reactions to a heavy blow. Until it lands, the character has no gravity and is on the layer for floating
/// objects.
/// </summary>
public class HitBaseState : CharacterBaseState
{
    private const int Medium = 2;
    private const int Strong = 3;

    private int originalLayer;
    private bool restored;

    /// <summary>Seconds.</summary>
    public LFloat stateTotalTime = 1;

    /// <summary>How hard the blow was, from 1 to 3.</summary>
    [NotData]
    public int hitIntensity { get; set; }

    [NotData]
    public bool isOnGround { get; set; }

    public override bool finishOnAnimStop => false;

    public float floatFactor => fightableCharacter?.floatFactor.ToFloat() ?? 1f;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        hitIntensity = 0;
        isOnGround = false;
        restored = false;
        if (character == null)
            return;
        originalLayer = character.SceneObject.Layer;
        character.SceneObject.Layer = GameLayer.ID.Float;
        moveAgent?.EnableGravity(false);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && stateTime <= stateTotalTime;

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (CanRestoreStatus())
            RestoreStatus();
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        RestoreStatus();
    }

    public virtual bool CanRestoreStatus() => !restored && isOnGround;

    public virtual bool IsAbleToDodgeFloor() => false;

    /// <summary>Null past the end.</summary>
    public AIAnimationState? GetAnimState(int index) => animationStates.ElementAtOrDefault(index);

    /// <summary>Does nothing: blows move their victims themselves.</summary>
    public void Move(LFloat dx, LFloat dy, LFloat dz) { }

    /// <summary>Picks the value for <see cref="hitIntensity"/>.</summary>
    public LFloat GetCurrentArgs(LFloat min, LFloat med, LFloat max) =>
        hitIntensity switch
        {
            Medium => med,
            Strong => max,
            _ => min,
        };

    /// <summary>Restores the character's gravity and layer, once in each entry. Layer 0 isn't restored.</summary>
    public void RestoreStatus()
    {
        if (restored || !character.IsAlive())
            return;
        restored = true;
        if (originalLayer != 0)
            character.SceneObject.Layer = originalLayer;
        moveAgent?.EnableGravity(true);
    }
}
