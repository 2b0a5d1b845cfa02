using Engine;

/// <summary>
/// Holds if the projectile belongs to the player on this machine, to a friend or to an opponent. The result differs
/// between clients, so it may only change how the projectile looks.
/// </summary>
public class ProjectileOwnedByTrigger : AttackControllerTrigger<ProjectileController>
{
    [Flags]
    public enum OwnedByTarget
    {
        LocalPlayer = 1,
        LocalPlayerFriend = 2,
        LocalPlayerOpponent = 4,
    }

    public OwnedByTarget ownedByTargets;

    public override bool Evaluate(Vantrels machine)
    {
        if (controller.OrNone()?.owner.OrNone() is not { } owner || RoomStatic.GetSelfPlayer() is not { } self)
            return false;
        FactionManager factions = FactionManager.Instance;
        return ownedByTargets.HasFlag(OwnedByTarget.LocalPlayer) && owner == self
            || ownedByTargets.HasFlag(OwnedByTarget.LocalPlayerFriend) && factions.IsFriendlyFaction(self, owner)
            || ownedByTargets.HasFlag(OwnedByTarget.LocalPlayerOpponent) && factions.IsAgainstFaction(self, owner);
    }
}
