/// <summary>Keeps dead characters from attacking and locked ones from doing anything of their own.</summary>
public sealed class StateGuard(FightableCharacter character)
{
    private static string[] AllowedOnLock => GameGlobalSettings.Instance?.characterOptions.allowedStatesOnLock ?? [];

    /// <inheritdoc cref="Vantrels.StateChangeHandler"/>
    public bool Redirect(BaseState? current, BaseState requested, out BaseState? final)
    {
        final = null;
        if (character.isDead)
        {
            if (!character.interactive || requested is not (AttackStateEx or PatrolStateEx))
                return false;
            if (current is not DeadStateEx)
                final = character.damageCom?.GetDefualtDeadState();
            return true;
        }
        if (!character.locked || AllowedOnLock.Contains(requested.name))
            return false;
        if (current == null || !AllowedOnLock.Contains(current.name))
            final = character.GetIdleState();
        return true;
    }
}
