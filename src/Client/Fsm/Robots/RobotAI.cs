using Engine;

/// <summary>Lets a robot control a player: keeps its targets and the data of its attacks.</summary>
public class RobotAI : Component
{
    private const string RobotIdle = "RobotIdle";
    private const string Idle = "Idle";

    private Player? owner;
    private bool isStart;
    private Remembered<Food> food;
    private Remembered<FightableCharacter> friend;

    /// <summary>The player's own handler, which decides where the robot doesn't.</summary>
    private Vantrels.StateChangeHandler? ownersHandler;

    public GameConsts.AttackStateID normalAttackState = GameConsts.AttackStateID.Attack01;

    public SkillInitiativeData normalAttackData { get; } = new();

    /// <summary>The skill of the first slot.</summary>
    public SkillInitiativeData skillAttackData { get; } = new();

    /// <summary>The grass that it left last.</summary>
    public string? lastEnterGrass { get; private set; }

    /// <summary>The food that the robot walks to. Other robots don't choose it.</summary>
    [NotData]
    public Food? CurFoodTarget
    {
        get => food.OrNone();
        set
        {
            food.OrNone()?.isAITarget = false;
            food = value;
            value?.isAITarget = true;
        }
    }

    [NotData]
    public FightableCharacter? CurFriendTarget
    {
        get => friend.OrNone();
        set => friend = value;
    }

    public void StartRobotAI()
    {
        owner = GetComponent<Player>();
        if (owner?.fsm is not { } machine)
            return;
        owner.robotAI = this;
        if (machine.stateChangeHandler != OnStateChanged)
            ownersHandler = machine.stateChangeHandler;
        machine.stateChangeHandler = OnStateChanged;
        SkillDataManager.GetAttackSkillData((int)normalAttackState, owner, normalAttackData);
        SkillDataManager.GetEquippedSkillData(0, owner, skillAttackData);
        isStart = true;
        // A new machine begins with its initial state, which may be an entrance; the handler replaces only "Idle".
        if (machine.InitStated)
            owner.ChangeStateByName(RobotIdle);
    }

    /// <summary>Stops the robot.</summary>
    public void Clear() => isStart = false;

    /// <summary>Whether the player has enough SP for an attack, by default for its normal one.</summary>
    public bool CheckSkillRequirement(SkillInitiativeData? data = null) =>
        owner!.curSP >= owner.CalcActualSPCost(data ?? normalAttackData)
        || owner.ContainsStatus(CharacterStatusMask.IgnoreSPConsumption);

    public void OnPlayExitGrass(string grassName) => lastEnterGrass = grassName;

    public void OnRelive() => owner?.ChangeStateByName(RobotIdle);

    /// <summary>
    /// Lets the robot think again: the lock has put it into the player's idle state, which has no triggers for robots.
    /// </summary>
    public void OnUnlocked()
    {
        if (isStart && CheckIsState(owner?.GetCurrentState(), Idle))
            owner!.ChangeStateByName(Idle); // The handler below replaces it.
    }

    public void OnDespawned()
    {
        OnRobotFollowStateEnd();
        lastEnterGrass = null;
    }

    public void OnRobotFollowStateEnd()
    {
        CurFoodTarget = null;
        CurFriendTarget = null;
    }

    public bool CheckIsState(BaseState? state, string name) => state.IsAlive() && state.name == name;

    /// <summary>
    /// Keeps a locked player in its idle state. Otherwise the robot's idle state replaces the living player's.
    /// </summary>
    private bool OnStateChanged(BaseState? current, BaseState requested, out BaseState? final)
    {
        if (owner is { IsDestroyed: false, locked: true, isDead: false })
        {
            final = CheckIsState(current, Idle) ? null : owner.GetStateByName(Idle);
            return true;
        }
        if (
            isStart
            && CheckIsState(requested, Idle)
            && owner is { IsDestroyed: false, isDead: false, IsAloneHere: false }
            && owner.GetStateByName(RobotIdle) is { } thinking
        )
        {
            final = thinking;
            return true;
        }
        final = null;
        return ownersHandler?.Invoke(current, requested, out final) == true;
    }
}
