using Engine;
using Lockstep.Math;

public partial class CooldownStatus
{
    /// <summary>How long one skill still has to rest.</summary>
    public class SkillCooldownData
    {
        private static readonly SkillInitiativeData known = new();

        public SkillCooldownData() { }

        public SkillCooldownData(SkillInitiativeData data) => Init(data);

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

        internal bool isEarned => hitsRequirement > 0;

        public void Init(SkillInitiativeData data)
        {
            skillID = data.skillID;
            skillLevel = data.level;
            maxCDTime = data.cdTime;
            cdTime = LFloat.zero;
            cdAdjustable = data.cdAdjustable;
            hitsValue = LFloat.zero;
            storeTimes = isEarned ? 1 : 0;
        }

        public bool IsCastable() => cdTime <= LFloat.zero && (!isEarned || storeTimes > 0);

        public void OnCast(Player? player)
        {
            ResetCDTime(player);
            if (storeTimes > 0)
                storeTimes--;
        }

        public void Reset(Player? player) => ResetCDTime(player);

        /// <summary>Lets the skill rest for its whole time.</summary>
        public void ResetCDTime(Player? player)
        {
            cdTime = maxCDTime;
            if (cdAdjustable && player.IsAlive())
                cdTime *= MathF.Max(0f, (LFloat.one - player.cdTimeBonus).ToFloat());
        }

        public void ClearCDTime() => cdTime = LFloat.zero;

        public void OnUpdate(Player? player, LFloat dt)
        {
            if (cdTime > LFloat.zero)
                cdTime -= dt * (LFloat.one + (player?.enhancement.skillCDRecEnh ?? LFloat.zero));
        }

        /// <summary>Earns a part of the next cast. What a full store can't take is lost.</summary>
        public void IncreaseHitValue(int hitsIncValue)
        {
            if (storeTimes >= maxStoreTimes)
                return;
            hitsValue += hitsIncValue;
            while (maxHitsValue > LFloat.zero && hitsValue >= maxHitsValue)
            {
                storeTimes++;
                hitsValue -= maxHitsValue;
                if (storeTimes >= maxStoreTimes)
                    hitsValue = LFloat.zero;
            }
        }

        public void SetSkillMaxTimes(int times)
        {
            if (isEarned)
                maxStoreTimes = times;
        }

        public void ResetSkillMaxTimes()
        {
            if (SkillDataManager.GetSkillInitiativeData(skillID, skillLevel, known))
                storeTimes = Math.Min(storeTimes, 1);
        }

        /// <summary>The record may serve another skill.</summary>
        internal void Clear()
        {
            maxHitsValue = LFloat.zero;
            hitsRequirement = maxStoreTimes = 0;
        }
    }
}
