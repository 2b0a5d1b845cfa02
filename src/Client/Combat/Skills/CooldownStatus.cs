using Lockstep;
using Lockstep.Math;

/// <summary>How long a player's skills still rest.</summary>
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

    /// <summary>A new life may have other skills.</summary>
    internal void ForgetSkills()
    {
        skillDatas.ForEach(cooldownDatas.Release);
        skillDatas.Clear();
    }

    /// <summary>A skill is ready at first.</summary>
    public void SetupSkillCoolDownData(SkillInitiativeData data)
    {
        SkillCooldownData added = cooldownDatas.Get();
        added.Init(data);
        skillDatas.Add(added);
    }

    /// <summary>Null for a skill that never rests.</summary>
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

    /// <summary>The skills' part of a simulated step.</summary>
    public void OnFixedUpdate()
    {
        foreach (SkillCooldownData data in skillDatas)
            data.OnUpdate(player, LockstepManager.DeltaTime);
    }

    public void OnCastSkill(SkillInitiativeData data) => GetSkillCooldownData(data)?.OnCast(player);

    /// <summary>Lets all skills rest for their whole time.</summary>
    public void Reset() => skillDatas.ForEach(data => data.ResetCDTime(player));

    /// <summary>Makes all skills ready.</summary>
    public void ClearAllSkillCD() => skillDatas.ForEach(static data => data.ClearCDTime());

    /// <summary>Makes one skill ready.</summary>
    public void ClearSkillCDTime(SkillInitiativeData data) => GetSkillCooldownData(data)?.ClearCDTime();

    /// <summary>Counts hits, which earn casts where skills ask for that.</summary>
    public void IncreaseHitValue(int hitsIncValue)
    {
        foreach (SkillCooldownData data in skillDatas)
        {
            if (data.isEarned)
                data.IncreaseHitValue(hitsIncValue);
        }
    }

    /// <param name="bonus">The part of a cast that each skill earns.</param>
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
