/// <summary>Keeps dead characters from attacking and locked ones from doing anything of their own.</summary>
public sealed class StateGuard(FightableCharacter character)
{
    private static string[] AllowedOnLock => GameGlobalSettings.Instance?.characterOptions.allowedStatesOnLock ?? [];

    /// <inheritdoc cref="Vantrels.StateChangeHandler"/>
    public bool Redirect(BaseState? current, BaseState requested, out BaseState? final)
    {
        final = null;
        if (character.isDead)
            return character.interactive && RedirectDead(current, requested, out final);
        if (!character.locked || AllowedOnLock.Contains(requested.name))
            return false;
        if (current == null || !AllowedOnLock.Contains(current.name))
            final = character.GetIdleState();
        return true;
    }

    /// <summary>
    /// A state of death has to finish: only then can the character be revived or return to its pool.
    /// </summary>
    private bool RedirectDead(BaseState? current, BaseState requested, out BaseState? final)
    {
        final = null;
        bool isDying = current is { leadsIntoDeath: true };
        if (requested is not (AttackStateEx or PatrolStateEx) && (!isDying || requested.leadsIntoDeath))
            return false;
        if (!isDying)
            final = character.damageCom?.GetDefualtDeadState();
        return true;
    }
}
