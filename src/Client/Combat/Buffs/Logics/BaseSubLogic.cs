using Engine;

namespace StatusEffectNameSpace;

/// <summary>
/// The base of what status effects do. An effect begins and ends its logics with every application: each begins like the
/// first.
/// </summary>
public abstract class BaseSubLogic : Component
{
    /// <summary>The object of the character who has the effect.</summary>
    public SceneObject? owner { get; private set; }
    public Vantrels? fsm { get; private set; }
    public StatusEffect? statusEffect { get; private set; }

    /// <summary>Null for the logic's own values.</summary>
    public StatusEffectData? effectData => statusEffect?.effectData;

    /// <summary>The effect may end when the logic is through.</summary>
    public virtual bool doneable => false;

    /// <summary>False keeps the whole effect from starting.</summary>
    public virtual bool Setup(SceneObject go, StatusEffect effect)
    {
        owner = go;
        fsm = go.GetComponent<Vantrels>();
        statusEffect = effect;
        return true;
    }

    /// <summary>The beginning of each application, not the engine's call.</summary>
    public new abstract void OnStart();

    /// <summary>Undoes what the logic did to the character.</summary>
    public abstract void OnFinish();

    /// <summary>The logic's part of a simulated step; false when it is through.</summary>
    public abstract bool OnUpdate();

    public virtual bool IsAvailable() => true;

    public virtual void OnAccumulate(StatusEffect.InnerData other) { }

    public virtual void OnAccumulationDecrease(StatusEffect.InnerData other) { }
}
