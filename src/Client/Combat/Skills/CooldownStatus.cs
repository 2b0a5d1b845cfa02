using Lockstep.Math;

/// <summary>How long a player's skills still rest.</summary>
public class CooldownStatus
{
    public class SkillCooldownData
    {
        public int skillID { get; set; }
        public int skillLevel { get; set; }

        /// <summary>Seconds left; the skill is ready at 0 and below.</summary>
        public LFloat cdTime { get; set; }
        public LFloat maxCDTime { get; set; }

        /// <summary>The player's bonus shortens it.</summary>
        public bool cdAdjustable { get; set; }

        // Casts that hits earn. They count where more than 0 hits are required.
        public LFloat hitsValue { get; set; }
        public LFloat maxHitsValue { get; set; }
        public int hitsRequirement { get; set; }
        public int storeTimes { get; set; }
        public int maxStoreTimes { get; set; }

        public bool IsCastable() => cdTime <= LFloat.zero && (hitsRequirement < 1 || storeTimes > 0);
    }

    private readonly List<SkillCooldownData> skillDatas = [];

    public void Init(Player player) { }

    public void SetupSkillCoolDownData(SkillInitiativeData data) { }

    /// <summary>Null for a skill that never rests.</summary>
    public SkillCooldownData? GetSkillCooldownData(SkillInitiativeData data) =>
        GetSkillCooldownDataBySkillID(data.skillID);

    /// <inheritdoc cref="GetSkillCooldownData"/>
    public SkillCooldownData? GetSkillCooldownDataBySkillID(int skillID) =>
        skillDatas.Find(data => data.skillID == skillID);

    /// <summary>The skills' part of a simulated step.</summary>
    public void OnFixedUpdate() { }

    public void OnCastSkill(SkillInitiativeData data) { }

    /// <summary>All rest for their whole time.</summary>
    public void Reset() { }

    /// <summary>All are ready.</summary>
    public void ClearAllSkillCD() { }

    public void ClearSkillCDTime(SkillInitiativeData data) { }
}
