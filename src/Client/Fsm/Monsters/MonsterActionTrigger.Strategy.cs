using Engine;

public partial class MonsterActionTrigger
{
    public enum TargetType
    {
        Opponent,
        Friend,
        Superior,
    }

    /// <summary>Actions of which one is drawn, and the pause before it.</summary>
    [Data]
    public class Strategy
    {
        // Seconds before the next action.
        public float delayMin;
        public float delayMax;
        public Action[] actions = [];

        private float totalProbability;

        /// <summary>Drawn anew for each state.</summary>
        internal float delay { get; private set; }

        internal void Setup()
        {
            delay = SimulationRandom.Range(delayMin, delayMax).ToFloat();
            totalProbability = 0f;
            foreach (Action action in actions)
                totalProbability += action.probability;
        }

        /// <summary>Null where nothing has any weight.</summary>
        internal Action? Draw()
        {
            float draw = MathHelper.RandomRatio(totalProbability);
            float sum = 0f;
            foreach (Action action in actions)
            {
                sum += action.probability;
                if (sum > draw)
                    return action;
            }
            return null;
        }
    }

    /// <summary>A state to switch to, if there is a target for it.</summary>
    [Data]
    public class Action
    {
        /// <summary>The action's weight relative to the others.</summary>
        public float probability;
        public string stateName = "";
        public TargetFilter targetFilter = new();
    }

    /// <summary>The target that an action needs, and its distance.</summary>
    [Data]
    public class TargetFilter
    {
        public TargetType targetType;
        public float distanceMin;
        public float distanceMax = 1f;
    }
}
