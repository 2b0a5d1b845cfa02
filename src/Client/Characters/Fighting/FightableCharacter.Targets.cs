using Engine;
using Lockstep.Math;

// The character's opponent and its projectiles.
public partial class FightableCharacter
{
    private const string DodgeState = "Dodge";

    /// <summary>The character's projectiles in flight.</summary>
    private readonly List<SceneObject> projectileList = [];

    private Remembered<FightableCharacter> lockedOpp;

    /// <summary>How often an opponent was chosen since the last dump.</summary>
    private int lockOppTimes;

    // The conditions for an execution: how near the opponent is, and in which state. Then the skill for it.
    public float distanceTarget = 3f;
    public string checkStateName = "Execute";
    public int executeSkillID = 20;

    /// <summary>The opponent that the character fights. While it is valid, searches find no other.</summary>
    [NotData]
    public virtual FightableCharacter? lockedOpponent
    {
        get => lockedOpp.OrNone();
        set
        {
            lockOppTimes++;
            lockedOpp = value;
        }
    }

    public void SetLockedOppponent(FightableCharacter? opponent) => lockedOpponent = opponent;

    /// <summary>
    /// The skill that executes the locked opponent; 0 if it isn't near enough or not in the right state.
    /// </summary>
    public virtual int GetExecuteSkillID()
    {
        if (!interactive || isDead || distanceTarget <= 0f || checkStateName == "" || !lockedOpponent.IsAlive())
            return 0;
        LVector3 way = lockedOpponent.transform3D.position - transform3D.position;
        bool isNear = way.sqrMagnitude <= LMath.Sqr(distanceTarget);
        return isNear && lockedOpponent.GetCurrentStateName() == checkStateName ? executeSkillID : 0;
    }

    /// <summary>Whether a skill may follow a state: any state but a dodge or a step of a combo.</summary>
    public bool IsNextSkillValidInState(string stateName) =>
        stateName != DodgeState && !GameConsts.AttackStates.IsAttackState(stateName);

    public bool IsNextSkillValidInCurrentState() => IsNextSkillValidInState(GetCurrentStateName());

    public bool IsInFrontOf(FightableCharacter target, LFloat cosAngle) =>
        Targeting.IsInFrontOf(transform3D, target.transform3D, cosAngle);

    public bool IsInBackOf(FightableCharacter target, LFloat cosAngle) =>
        Targeting.IsInBackOf(transform3D, target.transform3D, cosAngle);

    public void AddProjectile(SceneObject obj) => projectileList.Add(obj);

    public void RemoveProjectile(SceneObject obj) => projectileList.Remove(obj);

    /// <summary>Removes all projectiles of the character from the room, the last one first.</summary>
    public void ClearProjectiles()
    {
        while (projectileList.Count > 0)
        {
            SceneObject last = projectileList[^1];
            projectileList.RemoveAt(projectileList.Count - 1);
            BaseRoom.current?.DestoryProjectileReal(last);
        }
    }
}
