using Engine;

/// <summary>Holds when one of the monsters enters a state.</summary>
public class RbcMonsterStateChange : MonsterEventCondition
{
    public string stateName = "";

    /// <inheritdoc cref="MonsterEventCondition.Cooldown"/>
    public float cooldown;

    /// <summary>The first event has to wait for the cooldown, too.</summary>
    public bool startWithCooldown;

    protected override float Cooldown => cooldown;

    protected override bool IsReadyAtStart => !startWithCooldown;

    protected override void Listen(FightableCharacter monster)
    {
        Remembered<FightableCharacter> listened = monster;
        monster.onNewState += OnNewState;

        void OnNewState(string newState, WeaponType weaponType, StateFlag stateType, string prevStateName)
        {
            if (listened.OrNone() == null)
                monster.onNewState -= OnNewState;
            else if (newState == stateName)
                OnTriggered();
        }
    }
}
