using Engine;

public partial class SkillTriggerAI
{
    [Data]
    public class StrategyByLevel
    {
        public int strategyLevel;
        public StrategyArgs args = new();
    }

    [Data]
    public class StrategyArgs
    {
        public float dodgeProbability = 0.2f;
        public float attackProbability = 0.4f;
        public float skillProbability = 0.4f;

        /// <summary>Attacks when what it wanted isn't possible.</summary>
        public bool attackByDefault = true;

        /// <summary>Without effect.</summary>
        [Unread]
        public float dodgeDistance = 6f;

        // The share of its SP that the player keeps until it casts a skill, give or take a little.
        public float skillMinSPRatio;
        public float skillMinSPRatioRange;
    }
}
