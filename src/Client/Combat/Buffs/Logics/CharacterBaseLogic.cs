using Engine;

namespace StatusEffectNameSpace;

/// <summary>The base of logics for fighting characters. They don't start on a dead one.</summary>
public abstract class CharacterBaseLogic : BaseSubLogic
{
    public FightableCharacter? character { get; private set; }

    /// <summary>The character who applied the effect.</summary>
    public FightableCharacter? maker => statusEffect?.maker?.GetComponent<FightableCharacter>();

    public override bool Setup(SceneObject go, StatusEffect effect)
    {
        if (!base.Setup(go, effect))
            return false;
        character = go.GetComponent<FightableCharacter>();
        return character is { isDead: false };
    }

    public override bool IsAvailable() => base.IsAvailable() && character.IsAlive() && !character.isDead;
}
