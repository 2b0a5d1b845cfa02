/*
 * Spreads a chosen effect from one character to others, as a part of the room's simulation while
 * enabled. Init sets the character and effect and starts the logic; each simulated step then first
 * drops characters that died or went too far, if removeOnAway is set, and afterwards looks for new
 * targets when the wait is over. Both halves share affectedCharacters: whoever is in it isn't
 * given the effect again until removed from it.
 */
using Engine;
using Lockstep;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Gives a status effect that a player chose in an effect zone to the characters around that player.</summary>
public class StageRandomEffectLogic : Component, ISpawnListener, ISimulatedPart
{
    /// <summary>
    /// The data's number is cast to this, so the order must stay: 0 is Friend, 1 Opponent, 2
    /// OnlySelf.
    /// </summary>
    public enum TargetType
    {
        Friend,
        Opponent,
        OnlySelf,
    }

    public enum ExecutionMode
    {
        Once,
        Loop,
    }

    private readonly List<FightableCharacter> targets = [];
    private readonly List<Remembered<FightableCharacter>> affectedCharacters = [];
    private FightableCharacter triggedCharacter = null!;
    private StatusEffectEx effect = null!;
    private StageRandomEffectData data = new();
    private LFloat interval;
    private bool goOnLogic;

    /// <summary>The radius in which characters get the effect; 0 for any distance.</summary>
    public float detectionRadius = 1f;

    /// <summary>Whether characters lose the effect when they are too far away.</summary>
    public bool removeOnAway;

    private ExecutionMode executionMode => (ExecutionMode)data.isLoop;

    public void Init(FightableCharacter triggedCharacter, StatusEffectEx effect)
    {
        this.triggedCharacter = triggedCharacter;
        this.effect = effect;
        // Without a row the defaults apply: targetType 0 and isLoop 0, so friends get the effect
        // once.
        data = effect.stageRandomEffectData ?? new();
        interval = LFloat.zero;
        StartLogic();
    }

    public void StartLogic() => goOnLogic = true;

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>The choice was made for one life of the character.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool) => goOnLogic = false;

    void ISimulatedPart.OnFixedUpdate()
    {
        if (!goOnLogic)
            return;
        if (removeOnAway)
            RemoveFromAway();
        // Once leaves the wait at Init's zero and so applies in its first step. A loop with
        // interval 2 waits 2 seconds between rounds; with 0 it applies in each step.
        if (executionMode == ExecutionMode.Loop)
            interval -= LockstepManager.DeltaTime;
        if (interval > LFloat.zero)
            return;
        FindTargets();
        foreach (FightableCharacter target in targets)
            Apply(target);
        interval = data.interval;
        goOnLogic = executionMode == ExecutionMode.Loop;
    }

    protected override void OnEnabled() => BaseRoom.current?.Parts.Add(this);

    protected override void OnDisabled() => BaseRoom.current?.Parts.Remove(this);

    private void FindTargets()
    {
        // A targetType outside the enum leaves the list empty, so nobody gets the effect.
        targets.Clear();
        switch ((TargetType)data.targetType)
        {
            case TargetType.Friend:
                FactionManager.Instance.GetFriends(triggedCharacter, targets, includeSelf: true);
                break;
            case TargetType.Opponent:
                FactionManager.Instance.GetOpponents(triggedCharacter, targets);
                break;
            case TargetType.OnlySelf:
                targets.Add(triggedCharacter);
                break;
        }
    }

    private void Apply(FightableCharacter target)
    {
        if (target.isDead || affectedCharacters.Contains(target))
            return;
        if (detectionRadius > 0f && DistanceTo(target) > (LFloat)detectionRadius)
            return;
        bool isAdded =
            effect.effectData != null
                ? target.AddStatusEffect(effect.effectData, target.SceneObject)
                : target.AddStatusEffect(effect.name, target.SceneObject);
        // A target that refused the effect isn't noted, so a loop tries it again in its next
        // round.
        if (isAdded)
            affectedCharacters.Add(target);
    }

    private void RemoveFromAway()
    {
        // Backwards, since RemoveAt moves the later entries down.
        for (int i = affectedCharacters.Count - 1; i >= 0; i--)
        {
            FightableCharacter? character = affectedCharacters[i].OrNone();
            // The limit for keeping is wider than that for getting: with radius 1 and threshold
            // 0.5, a character gets the effect within 1 and keeps it up to 1.5, so it doesn't
            // flicker at the edge.
            if (
                character is { isDead: false }
                && DistanceTo(character) <= (LFloat)(detectionRadius + data.awayThreshold)
            )
                continue;
            affectedCharacters.RemoveAt(i);
            character?.RemoveStatusEffect(effect.name);
        }
    }

    private LFloat DistanceTo(FightableCharacter other) =>
        (other.transform3D.position - triggedCharacter.transform3D.position).magnitude;
}
