using Engine;

// Blows of the game take HP only. Rooms and states of others may strike at the stance as well.
public partial class Damage
{
    internal const string DefaultInjureState = "Injury";

    /// <summary>Lowers the resilience; true when that breaks the stance.</summary>
    /// <param name="attackCollider">One that is a trigger keeps the resilience from coming back for a while.</param>
    public bool OnResilienceDamage(float resilienceDamage, Collider? attackCollider)
    {
        if (resilienceDamage == 0f || character is not { resilience: > 0f })
            return false;
        character.resilience -= resilienceDamage;
        if (attackCollider is { IsTrigger: true })
            character.ResetResilienceRevertTime();
        character.OnResilienceChanged(resilienceDamage);
        if (character.resilience > 0f)
            return false;
        string broken = character.breakResilienceState;
        character.ChangeStateByName(string.IsNullOrEmpty(broken) ? DefaultInjureState : broken);
        if (character.inChangeResilienceState)
            character.ExitChangeResilienceState();
        return true;
    }
}
