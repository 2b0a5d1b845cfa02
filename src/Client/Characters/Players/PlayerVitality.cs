using Engine;

/// <summary>What wounds, death and return mean for a player in addition.</summary>
public sealed class PlayerVitality(Player player)
{
    public void OnHPChanged(int change)
    {
        if (player.isDead)
        {
            player.SetMovable(false);
            player.statusController.OrNone()?.RemoveAllStatuses();
        }
        else if (player.isSelf)
        {
            float ratio = (float)player.curHP / player.maxHP;
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_HP_CHANGED, ratio);
            player.selfHPRatioDelegate?.Invoke(ratio);
        }
        if (change < 0)
            Messenger.Broadcast(MessengerEvents.ON_PLAYER_INJURED, player, change);
    }

    public void OnSPChanged()
    {
        if (player.isSelf)
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_SP_CHANGED, player);
    }

    public void OnDamaged()
    {
        if (player.isSelf)
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_DAMAGED);
        if (!player.isDead)
            return;
        player.cooldown.ClearAllSkillCD();
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_DEAD, player);
    }

    public void OnDeadStateEnd() { }

    public void Relive() { }
}
