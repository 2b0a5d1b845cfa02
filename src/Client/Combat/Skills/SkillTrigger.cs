using Engine;

/// <summary>Makes skills, attacks and steps of the keys that a player holds.</summary>
public class SkillTrigger : PlayerBaseTrigger
{
    /// <summary>Frames of an animation in which something may begin.</summary>
    [Data]
    public class FrameScope
    {
        public int minFrame;

        /// <summary>Below 1 for no end.</summary>
        public int maxFrame;

        // Without effect, except that nothing begins in a window that goes by time.
        public float minTime;
        public float maxTime;
        public bool useTime;

        [NotData]
        public bool triggered { get; set; }
    }

    /// <summary>A skill in place of another one.</summary>
    [Data]
    public class SkillTransform
    {
        public int fromSkillID;
        public int toSkillID;
    }

    [Flags]
    public enum SkillMask
    {
        None = 0,
        InvincibleSkill = 1,
    }

    /// <summary>What may begin.</summary>
    [Flags]
    public enum TransitionMask
    {
        Dodge = 1,
        Attack = 2,
        Skill = 4,
        HeavyAttack = 8,
        Fire = 16,
        Run = 32,
        RunAttack = 64,
        Idle = 128,
    }

    public FrameScope[] idleFrames = [];
    public FrameScope[] dodgeFrames = [];
    public FrameScope[] runFrames = [];
    public FrameScope[] attackFrames = [];
    public FrameScope[] skillFrames = [];
    public FrameScope[] furySkillFrames = [];
    public FrameScope[] assitSkillFrames = [];
    public FrameScope[] runAttackFrames = [];
    public FrameScope[] heavyFrames = [];
    public FrameScope[] fireFrames = [];
    public GameConsts.AttackStateID attackState = GameConsts.AttackStateID.Attack01;

    /// <summary>Only skills with one of these; none for all.</summary>
    public SkillMask limitedSkillMask;
    public TransitionMask transitionMask = (TransitionMask)0xFFFF;

    /// <summary>A held move key begins the run attack too.</summary>
    public bool keepMoveAttack;
    public SkillTransform[] skillTransfroms = [];

    public override bool Evaluate(Vantrels machine) => false;

    /// <summary>Puts another skill in place of one, if the trigger has that; false when the other one doesn't exist.</summary>
    public bool TransfromSkill(SkillInitiativeData? skill) => true;

    public bool IsSkillCastable(SkillInitiativeData data) => false;

    /// <summary>Pays for a skill and enters its state.</summary>
    public void ChangeToTransitionState(Vantrels machine, SkillInitiativeData data) { }
}
