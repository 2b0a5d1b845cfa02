using Lockstep;
using Lockstep.Math;

/// <summary>The cooldowns of a player's skills.</summary>
public partial class CooldownStatus
{
    /// <summary>Most players have fewer skills.</summary>
    private const int ReadyRecords = 8;

    private readonly List<SkillCooldownData> skillDatas = [];
    private readonly KvPackSystem.ObjectPool<SkillCooldownData> cooldownDatas = new(
        null,
        static data => data.Clear(),
        null,
        ReadyRecords
    );

    private Player? player;

    public void Init(Player player)
    {
        this.player = player;
        Reset();
    }

    /// <summary>Removes all skills, since a new life may have others.</summary>
    internal void ForgetSkills()
    {
        skillDatas.ForEach(cooldownDatas.Release);
        skillDatas.Clear();
    }

    /// <summary>Adds a skill, which is ready at first.</summary>
    public void SetupSkillCoolDownData(SkillInitiativeData data)
    {
        SkillCooldownData added = cooldownDatas.Get();
        added.Init(data);
        skillDatas.Add(added);
    }

    /// <summary>Null for a skill without a cooldown.</summary>
    public SkillCooldownData? GetSkillCooldownData(SkillInitiativeData data) =>
        GetSkillCooldownDataBySkillID(data.skillID);

    /// <inheritdoc cref="GetSkillCooldownData"/>
    public SkillCooldownData? GetSkillCooldownDataBySkillID(int skillID)
    {
        foreach (SkillCooldownData data in skillDatas)
        {
            if (data.skillID == skillID)
                return data;
        }
        return null;
    }

    /// <summary>Counts the cooldowns down in a simulated step.</summary>
    public void OnFixedUpdate()
    {
        foreach (SkillCooldownData data in skillDatas)
            data.OnUpdate(player, LockstepManager.DeltaTime);
    }

    public void OnCastSkill(SkillInitiativeData data) => GetSkillCooldownData(data)?.OnCast(player);

    /// <summary>Starts the cooldowns of all skills from their full time.</summary>
    public void Reset() => skillDatas.ForEach(data => data.ResetCDTime(player));

    /// <summary>Makes all skills ready.</summary>
    public void ClearAllSkillCD() => skillDatas.ForEach(static data => data.ClearCDTime());

    /// <summary>Makes one skill ready.</summary>
    public void ClearSkillCDTime(SkillInitiativeData data) => GetSkillCooldownData(data)?.ClearCDTime();

    /// <summary>Adds hits to all skills whose casts are earned by hits.</summary>
    public void IncreaseHitValue(int hitsIncValue)
    {
        foreach (SkillCooldownData data in skillDatas)
        {
            if (data.isEarned)
                data.IncreaseHitValue(hitsIncValue);
        }
    }

    /// <param name="bonus">The fraction of a cast that each skill earns.</param>
    public void IncreaseHitValueByBonus(LFloat bonus)
    {
        foreach (SkillCooldownData data in skillDatas)
        {
            if (data.isEarned)
                data.IncreaseHitValue((data.maxHitsValue * bonus).ToInt());
        }
    }

    public void SetSkillMaxTimes(int times) => skillDatas.ForEach(data => data.SetSkillMaxTimes(times));

    public void ResetSkillMaxTimes() => skillDatas.ForEach(static data => data.ResetSkillMaxTimes());
}
