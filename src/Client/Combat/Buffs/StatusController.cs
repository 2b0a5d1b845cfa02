using System.Text;
using Engine;
using Lockstep;
using StatusEffectNameSpace;

/// <summary>The status effects that run on one character.</summary>
public class StatusController : Component
{
    public delegate void EffectAdded(StatusEffect effect, SceneObject? maker, string? triggerBuffName);

    public delegate void EffectRemoved(StatusEffect effect, bool removeRemotely);

    // Shared by all controllers. The end of an effect may remove others in turn, so each removal uses its own range of
    // the list.
    private static readonly List<StatusEffect> currentStatuses = World.ListUntilChange<StatusEffect>();
    private static readonly List<StatusEffect> removedStatus = World.ListUntilChange<StatusEffect>();

    public EffectAdded? onEffectAdded;
    public EffectRemoved? onEffectRemoved;

    private readonly List<StatusEffect> statusEffects = [];

    /// <summary>Effects whose start is still running. It may already remove them.</summary>
    private readonly List<StatusEffect> startingEffects = [];
    private readonly List<StatusEffect> found = [];

    public Character? owner { get; private set; }

    public void Setup(Character character) => owner = character;

    /// <summary>
    /// Starts an effect, or merges it into the running one with the same tag; false when it is refused.
    /// </summary>
    public bool AddStatus(StatusEffect? effect, SceneObject? maker, string? triggerBuffName)
    {
        SimulatedState.Touch("An effect");
        // Who rests in the pool would take the effect into the next life.
        if (SceneObject.IsResting || !effect.IsAlive() || IsBeginningOrEnding(effect) || !effect.Validate(SceneObject))
            return false;
        if (FindByTag(effect.effectTag) is { } running)
        {
            if (running.Merge(effect))
                return true;
            statusEffects.Remove(running);
            Finish(running, removeRemotely: false);
        }
        // The end of the other effect may have started this one already.
        if (effect.isRunning)
            return true;
        if (!effect.Setup(SceneObject, maker))
            return false;
        if (!Start(effect))
            return false;
        statusEffects.Add(effect);
        OnEffectAdded(effect, maker, triggerBuffName);
        return true;
    }

    /// <summary>
    /// Updates the effects in a simulated step. Effects that are added meanwhile are first updated in the next one.
    /// </summary>
    public void OnFixedUpdate()
    {
        currentStatuses.Clear(); // An exception may have left some.
        currentStatuses.AddRange(statusEffects);
        int life = SceneObject.Life;
        foreach (StatusEffect effect in currentStatuses)
        {
            if (!effect.OnUpdate())
                RemoveStatus(effect.name, removeRemotely: false);
            // An effect has returned the character to its pool, which ended all others as well.
            if (life != SceneObject.Life)
                break;
        }
        currentStatuses.Clear();
    }

    /// <summary>False when no effect of that name runs.</summary>
    /// <param name="removeRemotely">The first request only marks the effect, the second one ends it.</param>
    public bool RemoveStatus(string statusEffectName, bool removeRemotely)
    {
        StatusEffect? effect = Find(statusEffects, statusEffectName) ?? Find(startingEffects, statusEffectName);
        if (effect == null)
            return false;
        if (removeRemotely && !effect.markedAsRemoveRemotely)
        {
            effect.markedAsRemoveRemotely = true;
            return true;
        }
        TakeOut(effect);
        Finish(effect, removeRemotely);
        return true;
    }

    public void RemoveAllStatuses() => RemoveAllStatuses(static _ => true);

    public void RemoveAllStatuses(Predicate<StatusEffect> predicate)
    {
        int first = removedStatus.Count;
        Choose(statusEffects, predicate);
        Choose(startingEffects, predicate);
        int end = removedStatus.Count;
        for (int i = first; i < end; i++)
            TakeOut(removedStatus[i]);
        try
        {
            for (int i = first; i < end; i++)
                Finish(removedStatus[i], removeRemotely: false);
        }
        finally
        {
            removedStatus.RemoveRange(first, removedStatus.Count - first);
        }
    }

    public void RemoveAllDebuffs() => RemoveAllStatuses(static effect => effect.effectType == StatusEffectType.Debuff);

    public StatusEffect? GetStatusEffect(string name) => Find(statusEffects, name);

    /// <summary>The effects that fit, in the order in which they started. The next call refills the list.</summary>
    public List<StatusEffect> GetStatusEffects(Predicate<StatusEffect> predicate)
    {
        found.Clear();
        foreach (StatusEffect effect in statusEffects)
        {
            if (predicate(effect))
                found.Add(effect);
        }
        return found;
    }

    public bool ContainsStatus(string name) => GetStatusEffect(name) != null;

    /// <summary>The effect runs, and one of its logics is ready.</summary>
    public bool IsStatusAvailable(string name) => GetStatusEffect(name)?.IsAnyLogicAvailable() == true;

    public bool IsBlocked() => statusEffects.Exists(static effect => effect.blockStatus != BlockStatus.None);

    public bool IsPositionBlocked() => statusEffects.Exists(static effect => effect.IsPositionBlocked());

    /// <summary>All effects on the character, in the order in which they started.</summary>
    public List<StatusEffect> GetAllStatuses() => statusEffects;

    public bool ContainsDebuff() => statusEffects.Exists(static effect => effect.effectType == StatusEffectType.Debuff);

    /// <summary>Adds the values that clients compare to find where their simulations diverged.</summary>
    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"statusController:{statusEffects.Count} ");
        foreach (StatusEffect effect in statusEffects)
            sb.Append($"effectName:{effect.name} ");
    }

    public void OnEffectAdded(StatusEffect effect, SceneObject? maker, string? triggerBuffName) =>
        Guard.Tell(
            onEffectAdded,
            (effect, maker, triggerBuffName),
            static (tell, added) => tell(added.effect, added.maker, added.triggerBuffName)
        );

    public void OnEffectRemoved(StatusEffect effect, bool removeRemotely) =>
        Guard.Tell(
            onEffectRemoved,
            (effect, removeRemotely),
            static (tell, removed) => tell(removed.effect, removed.removeRemotely)
        );

    /// <summary>Whether the effect is just starting or ending. It can't be started again from there.</summary>
    private bool IsBeginningOrEnding(StatusEffect effect) =>
        effect.IsStarting || effect.isRunning && !statusEffects.Contains(effect);

    /// <summary>False if the effect was removed during its own start, for example because its character died.</summary>
    private bool Start(StatusEffect effect)
    {
        startingEffects.Add(effect);
        effect.IsStarting = true;
        effect.OnStart();
        effect.IsStarting = false;
        return startingEffects.Remove(effect);
    }

    private void TakeOut(StatusEffect effect)
    {
        if (!statusEffects.Remove(effect))
            startingEffects.Remove(effect);
    }

    private static StatusEffect? Find(List<StatusEffect> effects, string name)
    {
        foreach (StatusEffect effect in effects)
        {
            if (effect.name == name)
                return effect;
        }
        return null;
    }

    private static void Choose(List<StatusEffect> effects, Predicate<StatusEffect> predicate)
    {
        foreach (StatusEffect effect in effects)
        {
            if (predicate(effect))
                removedStatus.Add(effect);
        }
    }

    private StatusEffect? FindByTag(string effectTag)
    {
        foreach (StatusEffect effect in statusEffects)
        {
            if (effect.effectTag == effectTag)
                return effect;
        }
        return null;
    }

    private void Finish(StatusEffect effect, bool removeRemotely)
    {
        SimulatedState.Touch("An effect");
        effect.OnFinish();
        OnEffectRemoved(effect, removeRemotely);
    }
}
