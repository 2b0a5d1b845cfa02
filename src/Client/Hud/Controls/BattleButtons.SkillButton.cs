/*
 * Runs the attack button's cooldown on the world's clock. OnSetup loads the data of the normal and
 * the running attack, OnCastSkill starts the time when either is cast, and OnUpdate lowers it
 * after the base class has drawn the mask.
 */
using Engine;
using Lockstep;

public partial class BattleButtons
{
    /// <summary>A button with the cooldown of its skill.</summary>
    public class SkillButton(SceneObject? go, BattleKeyType key, int skillIndex) : BattleButton(go, key)
    {
        public int skillIndex { get; } = skillIndex;
        public SkillInitiativeData skillData { get; } = new();
        public SkillInitiativeData runSkillData { get; } = new();

        public override void OnSetup()
        {
            base.OnSetup();
            if (!targetPlayer.IsAlive() || battleKey != BattleKeyType.Attack)
                return;
            SkillDataManager.GetAttackSkillData(1, targetPlayer, skillData);
            SkillDataManager.GetRunAttackSkillData(1, targetPlayer, runSkillData);
        }

        public override void OnUpdate()
        {
            base.OnUpdate();
            // The last step may end below 0, which GetReleaseMaskValue treats as finished.
            if (cdTime > 0f)
                cdTime -= obj!.World.Clock.Delta;
        }

        /// <summary>
        /// With 2 of 8 seconds left, this is 0.25. A full cooldown of 0 gives 0 instead of a
        /// division by zero.
        /// </summary>
        public override float GetReleaseMaskValue() =>
            cdTime > 0f && skillData.cdTime.ToFloat() is > 0f and var whole ? cdTime / whole : 0f;

        public override void OnCastSkill(int skillID)
        {
            bool isOwn =
                skillData.IsValid() && skillID == skillData.skillID
                || runSkillData.IsValid() && skillID == runSkillData.skillID;
            // The time comes from the player's own cooldown data; without an entry there, cdTime
            // stays as it was.
            if (isOwn && targetPlayer.OrNone()?.cooldown.GetSkillCooldownDataBySkillID(skillID) is { } rest)
                cdTime = rest.cdTime.ToFloat();
        }
    }
}
