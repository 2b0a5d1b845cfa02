using Engine;

namespace StatusEffectNameSpace;

/// <summary>
/// The base of the logics that do the work of status effects. They are started and finished with every application, so
/// <see cref="OnStart"/> has to reset them.
/// </summary>
public abstract class BaseSubLogic : Component
{
    /// <summary>The object of the character who has the effect.</summary>
    public SceneObject? owner { get; private set; }
    public Vantrels? fsm { get; private set; }
    public StatusEffect? statusEffect { get; private set; }

    /// <summary>Null for the logic's own values.</summary>
    public StatusEffectData? effectData => statusEffect?.effectData;

    /// <summary>Whether the logic can finish, which may end the effect.</summary>
    public virtual bool doneable => false;

    /// <summary>False keeps the whole effect from starting.</summary>
    public virtual bool Setup(SceneObject go, StatusEffect effect)
    {
        owner = go;
        fsm = go.GetComponent<Vantrels>();
        statusEffect = effect;
        return true;
    }

    /// <summary>
    /// Starts the logic for an application of the effect. The engine's call of the same name does nothing here.
    /// </summary>
    public new abstract void OnStart();

    /// <summary>Undoes what the logic did to the character.</summary>
    public abstract void OnFinish();

    /// <summary>Updates the logic in a simulated step; false when it has finished.</summary>
    public abstract bool OnUpdate();

    public virtual bool IsAvailable() => true;

    public virtual void OnAccumulate(StatusEffect.InnerData other) { }

    public virtual void OnAccumulationDecrease(StatusEffect.InnerData other) { }
}
