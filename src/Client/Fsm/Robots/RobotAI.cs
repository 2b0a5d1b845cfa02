using Engine;

/// <summary>Plays a player: what it goes for, and with which attacks.</summary>
public class RobotAI : Component
{
    public GameConsts.AttackStateID normalAttackState = GameConsts.AttackStateID.Attack01;

    public SkillInitiativeData normalAttackData { get; } = new();

    /// <summary>The skill of the first slot.</summary>
    public SkillInitiativeData skillAttackData { get; } = new();

    /// <summary>The grass that it left last.</summary>
    public string? lastEnterGrass { get; private set; }

    /// <summary>Food that other robots leave to this one.</summary>
    [NotData]
    public Food? CurFoodTarget { get; set; }

    [NotData]
    public FightableCharacter? CurFriendTarget { get; set; }

    public void StartRobotAI() { }

    /// <summary>Stops.</summary>
    public void Clear() { }

    public void OnPlayExitGrass(string grassName) => lastEnterGrass = grassName;

    public void OnRelive() { }

    public void OnDespawned()
    {
        CurFoodTarget = null;
        lastEnterGrass = null;
    }

    public void OnRobotFollowStateEnd()
    {
        CurFoodTarget = null;
        CurFriendTarget = null;
    }
}
