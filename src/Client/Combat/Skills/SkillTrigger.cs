using System.Text;
using Engine;

/// <summary>Leads to skills, attacks, running or standing, by the keys that a player holds.</summary>
public partial class SkillTrigger : PlayerBaseTrigger
{
    /// <summary>A window of an animation's frames in which a skill, an attack or a move may begin.</summary>
    [Data]
    public class FrameScope
    {
        public int minFrame;

        /// <summary>The last frame of the window; below 1 it never ends.</summary>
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

    /// <summary>What the player's keys may begin from a state.</summary>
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

    /// <summary>Handed to every skill's state, with the skill's slot.</summary>
    private static readonly BaseState.InitParam skillInitParam = new();

    // Copies, so that the records of the tables stay as they are.
    private readonly SkillInitiativeData attackSkillData = new();
    private readonly SkillInitiativeData runAttackSkillData = new();
    private readonly SkillInitiativeData runData = new() { stateName = "Run" };
    private readonly SkillInitiativeData idleData = new() { stateName = "Idle" };
    private readonly SkillInitiativeData changeToSkill = new();
    private int changeToSkillSlot;

    /// <summary>The skill of the attack key; not valid if the player hasn't learned it.</summary>
    internal SkillInitiativeData AttackSkill => attackSkillData;

    public int attackTriggerFrameOffset => GameGlobalSettings.Instance?.playerOptions.attackTriggerFrameOffset ?? 0;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        if (player.IsAlive() && player.IsValidPlayer())
        {
            int attack = (int)attackState;
            if (!SkillDataManager.GetAttackSkillData(attack, player, attackSkillData, berror: true))
                return;
            SkillDataManager.GetRunAttackSkillData(attack, player, runAttackSkillData);
        }
        ResetFrames(attackFrames, triggered: false);
        foreach (
            FrameScope[] frames in (ReadOnlySpan<FrameScope[]>)
                [
                    idleFrames,
                    dodgeFrames,
                    runFrames,
                    skillFrames,
                    furySkillFrames,
                    assitSkillFrames,
                    runAttackFrames,
                    heavyFrames,
                    fireFrames,
                ]
        )
            ResetFrames(frames, triggered: true);
    }

    public override bool Evaluate(Vantrels machine) =>
        base.Evaluate(machine)
        && RoomStatic.IsInBattleRoom()
        && player!.IsValidPlayer()
        && player is { locked: false, isDead: false }
        && TryGetChangeToSkill(machine)
        && IsSkillCastable(changeToSkill);

    public override void ChangeToTransitionState(Vantrels machine)
    {
        // Uses up the tap, but leaves its aim to the skill's state.
        if (IsSkillMeant)
            Inputs.OnBattleKeyLocal(SkillDataManager.SKILL_KEYS[0], BattleKeyState.KeyNone);
        ChangeToTransitionState(machine, changeToSkill);
    }

    /// <summary>Takes the SP for a skill and enters its state.</summary>
    public void ChangeToTransitionState(Vantrels machine, SkillInitiativeData data)
    {
        if (machine.GetStateByName(data.stateName) is not { } state)
        {
            Log.Warning($"Cannot find skill state [{data.stateName}] for [{machine.SceneObject.Name}]");
            return;
        }
        if (!state.Available())
            return;
        if (!player!.ContainsStatus(CharacterStatusMask.IgnoreSPConsumption))
            player.ChangeSP(-player.CalcActualSPCost(data), ChangeStatus.RecSPCommon);
        skillInitParam.intParam = changeToSkillSlot;
        player.OnChangeToSkillState(data);
        machine.ChangeActiveState(state, skillInitParam);
    }

    public bool IsSkillCastable(SkillInitiativeData data) => CheckSkillCooldown(data) && CheckSkillMask(data.skillMask);

    public bool CheckSkillCooldown(SkillInitiativeData data) =>
        player!.cooldown.GetSkillCooldownData(data)?.IsCastable() != false;

    public bool CheckSkillMask(int mask) => limitedSkillMask == 0 || (mask & (int)limitedSkillMask) != 0;

    public bool CheckTransitionMask(TransitionMask mask) => (transitionMask & mask) != 0;

    /// <summary>Always true: skills have no requirements beside their cooldown.</summary>
    public bool CheckSkillRequirement(SkillInitiativeData data) => true;

    /// <summary>
    /// Replaces a skill by another if the trigger has an entry for it; false if the other doesn't exist.
    /// </summary>
    public bool TransfromSkill(SkillInitiativeData? skill)
    {
        if (skill == null)
            return true;
        foreach (SkillTransform transform in skillTransfroms)
        {
            if (transform.fromSkillID == skill.skillID)
                return SkillDataManager.GetSkillInitiativeData(transform.toSkillID, skill.level, skill);
        }
        return true;
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        base.DumpBuffer(sb);
        sb.Append($"checkStep {(int)checkStep} ");
    }
}
