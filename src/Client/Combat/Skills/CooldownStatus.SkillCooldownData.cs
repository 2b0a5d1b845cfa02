using Engine;
using Lockstep.Math;

public partial class CooldownStatus
{
    /// <summary>The cooldown of one skill.</summary>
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

        /// <summary>Whether the player's bonus shortens the cooldown.</summary>
        public bool cdAdjustable { get; set; }

        // Stored casts, which the player earns by hits. They are needed only if hitsRequirement is above 0.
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

        /// <summary>Starts the cooldown from its full time.</summary>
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

        /// <summary>Adds hits towards the next stored cast. Hits beyond the maximum are lost.</summary>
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

        /// <summary>Clears what Init doesn't set, since the record may be reused for another skill.</summary>
        internal void Clear()
        {
            maxHitsValue = LFloat.zero;
            hitsRequirement = maxStoreTimes = 0;
        }
    }
}
