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

    protected override void Listen(FightableCharacter monster, int life)
    {
        monster.onNewState += OnNewState;

        void OnNewState(string newState, WeaponType weaponType, StateFlag stateType, string prevStateName)
        {
            if (monster.SceneObject.Life != life)
                monster.onNewState -= OnNewState;
            else if (newState == stateName)
                OnTriggered();
        }
    }
}
