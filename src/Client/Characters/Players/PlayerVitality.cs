/*
 * Reacts to changes of a player's HP and SP, to damage, to the end of the death state and to
 * revival, largely by broadcasting messages. It keeps no state of its own; what it reads and
 * changes belongs to the player. OnDeadStateEnd deactivates the scene object and Relive acts only
 * on an inactive one, so revival has to come after it.
 */
using Engine;
using Lockstep;

/// <summary>What damage, death and revival do to a player in addition.</summary>
public sealed class PlayerVitality(Player player)
{
    private const string ReliveState = "Relive";

    public void OnHPChanged(int change)
    {
        if (player.isDead)
        {
            player.SetMovable(false);
            player.statusController.OrNone()?.RemoveAllStatuses();
        }
        else if (player.isSelf)
        {
            // A dead player sends no ratio from here, so listeners don't get a final 0 by this
            // path.
            float ratio = player.GetHpRatio();
            Messenger.Broadcast(MessengerEvents.ON_SELF_PLAYER_HP_CHANGED, ratio);
            Guard.Tell(player.selfHPRatioDelegate, ratio, static (tell, ratio) => tell(ratio));
        }
        // Holds for other players and for a fatal hit too; healing or a change of 0 sends nothing.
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

    public void OnDeadStateEnd()
    {
        EndSlowMotion();
        // Listeners run while the scene object is still active.
        Guard.Tell(player.onDeadStateEnd);
        player.SceneObject.SetActive(false);
    }

    /// <summary>Revives a dead player. Only an inactive one is revived: its state of death has then finished.</summary>
    public void Relive()
    {
        // Comes before the check, so the self player's time runs normally even if the revival is
        // refused.
        EndSlowMotion();
        if (player.SceneObject.ActiveSelf)
            return;
        player.SceneObject.SetActive(true);
        // Cleared before RestoreHP, whose ChangeHP call doesn't ignore the dead state.
        player.isDead = false;
        RestoreHP();
        player.ChangeSP(player.maxSP, ChangeStatus.None);
        player.ChangeTP(player.maxTP, ChangeStatus.None);
        player.EnableCollider(true);
        player.GenerateInitialBuffs(isRelive: true);
        // A character without this state returns false and goes idle instead.
        if (!player.ChangeStateByName(ReliveState, nullable: true))
            player.ChangeToIdleState(force: false);
        if (!string.IsNullOrEmpty(player.statusEffectOnRelive))
            player.AddStatusEffect(player.statusEffectOnRelive, player.SceneObject);
        if (player.IsAIOn)
            player.robotAI.OrNone()?.OnRelive();
        // Releases the keys that were held when the player died.
        player.InputManager.DropSkill();
        player.InputManager.OnBattleKeyLocal(BattleKeyType.Attack, BattleKeyState.KeyNone);
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_RELIVE, player.playerID);
    }

    private void RestoreHP()
    {
        player.ChangeHP(player.maxHP, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        // After the end of a battle ChangeHP does nothing, but a living player needs HP.
        if (player.curHP < 1)
            player.curHP = player.maxHP;
    }

    private void EndSlowMotion()
    {
        // Another player's death or revival leaves the clock alone.
        if (player.isSelf)
            player.World.Clock.TimeScale = 1f;
    }
}
