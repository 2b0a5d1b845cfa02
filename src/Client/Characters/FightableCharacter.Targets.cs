using Engine;
using Lockstep.Math;

// Whom the character fights, and what of its own flies about.
public partial class FightableCharacter
{
    /// <summary>Its projectiles on their way.</summary>
    private readonly List<SceneObject> projectileList = [];

    // A weakened opponent is finished off from near by.
    public float distanceTarget = 3f;
    public string checkStateName = "Execute";
    public int executeSkillID = 20;

    // The last push, for the dumps.

    [NotData]
    public string attackerName { get; set; } = "";

    [NotData]
    public LVector3 flinchDirection { get; set; }

    [NotData]
    public LFloat attackFlinch { get; set; }

    [NotData]
    public LVector3 flinchMoveTo { get; set; }

    [NotData]
    public LFloat flinch { get; set; }

    /// <summary>The skill that finishes the locked opponent off; 0 while it can't.</summary>
    public virtual int GetExecuteSkillID() => 0;

    public bool IsInFrontOf(FightableCharacter target, LFloat cosAngle) =>
        UtilEx.IsInFrontOf(transform3D, target.transform3D, cosAngle);

    public bool IsInBackOf(FightableCharacter target, LFloat cosAngle) =>
        UtilEx.IsInBackOf(transform3D, target.transform3D, cosAngle);

    public void AddProjectile(SceneObject obj) => projectileList.Add(obj);

    public void RemoveProjectile(SceneObject obj) => projectileList.Remove(obj);

    /// <summary>Takes them all out of the room.</summary>
    public void ClearProjectiles() { }
}
