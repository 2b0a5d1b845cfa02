using Engine;

// Whether others can reach the character.
public partial class FightableCharacter
{
    /// <summary>In play, so that others may aim at it.</summary>
    public virtual bool IsValid() =>
        this.IsAlive()
        && SceneObject.ActiveInHierarchy
        && visible
        && !isDead
        && !ContainsStatus(CharacterStatusMask.IgnoreAttackDetection);

    /// <summary>Only players hide in grass.</summary>
    public virtual bool IsInCloakGrass() => false;

    /// <summary>Sees whoever has that number, should they hide in grass.</summary>
    public virtual bool IsOtherInMyGrass(int id) => true;
}
