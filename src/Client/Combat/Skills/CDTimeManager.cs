using Engine;

/// <summary>
/// Counts cooldowns down on the fixed steps of the engine. Those of a battle are in <see cref="CooldownStatus"/>.
/// </summary>
public class CDTimeManager
{
    private sealed class SkillCDTime(int skillID, float cdTime)
    {
        public readonly int skillID = skillID;
        public float cdTime = cdTime;
    }

    private readonly List<SkillCDTime> skillCDTimeList = [];

    public void SetSkillCDTime(int skillID, float skillCD) => skillCDTimeList.Add(new(skillID, skillCD));

    public bool IsSkillCDTimeOver(int skillID) => !skillCDTimeList.Exists(skill => skill.skillID == skillID);

    public float GetSkillLeftCDTime(int skillID) =>
        skillCDTimeList.Find(skill => skill.skillID == skillID)?.cdTime ?? 0f;

    /// <summary>Once every fixed step. A cooldown that was negative from the start never ends.</summary>
    public void FixedUpdate()
    {
        for (int i = skillCDTimeList.Count - 1; i >= 0; i--)
        {
            SkillCDTime skill = skillCDTimeList[i];
            if (skill.cdTime < 0f)
                continue;
            skill.cdTime -= Clock.FixedDelta;
            if (skill.cdTime < 0f)
                skillCDTimeList.RemoveAt(i);
        }
    }
}
