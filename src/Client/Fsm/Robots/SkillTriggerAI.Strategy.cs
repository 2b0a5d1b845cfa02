using Engine;

public partial class SkillTriggerAI
{
    /// <summary>How robots of one level fight.</summary>
    [Data]
    public class StrategyByLevel
    {
        public int strategyLevel;
        public StrategyArgs args = new();
    }

    /// <summary>How often a robot dodges, attacks and casts skills.</summary>
    [Data]
    public class StrategyArgs
    {
        public float dodgeProbability = 0.2f;
        public float attackProbability = 0.4f;
        public float skillProbability = 0.4f;

        /// <summary>Attacks if the chosen action isn't possible.</summary>
        public bool attackByDefault = true;

        /// <summary>Without effect.</summary>
        [Unread]
        public float dodgeDistance = 6f;

        // The fraction of its maximum SP that the player needs before it casts a skill, and its random variation.
        public float skillMinSPRatio;
        public float skillMinSPRatioRange;
    }
}
