using Engine;

/// <summary>Holds when one of the monsters hits a target, or is hit and survives.</summary>
public class RbcMonsterBattleState : MonsterEventCondition
{
    public enum ListenMode
    {
        ListenAttacking,
        ListenAttacked,
    }

    public ListenMode listenMode;

    /// <inheritdoc cref="MonsterEventCondition.Cooldown"/>
    public float coolTime = 1f;

    /// <summary>The first event counts without waiting for the cooldown.</summary>
    public bool startWithCooldown = true;

    protected override float Cooldown => coolTime;

    protected override bool IsReadyAtStart => startWithCooldown;

    protected override void Listen(FightableCharacter monster)
    {
        Remembered<FightableCharacter> listened = monster;
        if (listenMode == ListenMode.ListenAttacking)
            monster.onAttacking += OnHit;
        else
            monster.onAttacked += OnHit;

        void OnHit(FightContext context)
        {
            if (listened.OrNone() is { isDead: false })
            {
                OnTriggered();
                return;
            }
            monster.onAttacking -= OnHit;
            monster.onAttacked -= OnHit;
        }
    }
}
