using Engine;

// Damage to the resilience. The game's own attacks cause none, but other rooms and states may.
public partial class Damage
{
    internal const string DefaultInjureState = "Injury";

    /// <summary>Lowers the resilience; true when that breaks the stance.</summary>
    /// <param name="attackCollider">A trigger restarts the time after which the resilience recovers.</param>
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
