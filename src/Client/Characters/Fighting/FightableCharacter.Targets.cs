using Engine;
using Lockstep.Math;

// Whom the character fights, and what of its own flies about.
public partial class FightableCharacter
{
    private const string DodgeState = "Dodge";

    /// <summary>Its projectiles on their way.</summary>
    private readonly List<SceneObject> projectileList = [];

    private FightableCharacter? lockedOpp;

    /// <summary>How often an opponent was chosen since the last dump.</summary>
    private int lockOppTimes;

    // A weakened opponent is finished off from near by.
    public float distanceTarget = 3f;
    public string checkStateName = "Execute";
    public int executeSkillID = 20;

    /// <summary>As long as it can fight, the only opponent that the character looks for.</summary>
    [NotData]
    public virtual FightableCharacter? lockedOpponent
    {
        get => lockedOpp;
        set
        {
            lockOppTimes++;
            lockedOpp = value;
        }
    }

    public void SetLockedOppponent(FightableCharacter? opponent) => lockedOpponent = opponent;

    /// <summary>The skill that finishes the locked opponent off; 0 while it can't.</summary>
    public virtual int GetExecuteSkillID()
    {
        if (!interactive || isDead || distanceTarget <= 0f || checkStateName == "" || !lockedOpponent.IsAlive())
            return 0;
        LVector3 way = lockedOpponent.transform3D.position - transform3D.position;
        bool isNear = way.sqrMagnitude <= LMath.Sqr(distanceTarget);
        return isNear && lockedOpponent.GetCurrentStateName() == checkStateName ? executeSkillID : 0;
    }

    /// <summary>Whether a skill may follow a state: dodges and the steps of a combo go on by themselves.</summary>
    public bool IsNextSkillValidInState(string stateName) =>
        stateName != DodgeState && !GameConsts.AttackStates.IsAttackState(stateName);

    public bool IsNextSkillValidInCurrentState() => IsNextSkillValidInState(GetCurrentStateName());

    public bool IsInFrontOf(FightableCharacter target, LFloat cosAngle) =>
        Targeting.IsInFrontOf(transform3D, target.transform3D, cosAngle);

    public bool IsInBackOf(FightableCharacter target, LFloat cosAngle) =>
        Targeting.IsInBackOf(transform3D, target.transform3D, cosAngle);

    public void AddProjectile(SceneObject obj) => projectileList.Add(obj);

    public void RemoveProjectile(SceneObject obj) => projectileList.Remove(obj);

    /// <summary>Takes them all out of the room, the last one first.</summary>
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
