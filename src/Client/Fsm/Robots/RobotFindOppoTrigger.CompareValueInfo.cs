using Engine;
using Lockstep.Math;

public partial class RobotFindOppoTrigger
{
    /// <summary>By how much the robot is ahead of its opponent; below 0 it is behind.</summary>
    [Data]
    public class CompareValueInfo
    {
        public enum CompareValueType
        {
            Level,
            Hp,
        }

        public enum ValueCompareType
        {
            LessThan,
            LessThanOrEquals,
            GreaterThan,
            GreaterThanOrEquals,
            Equals,
            BetweenInclusive,

            /// <summary>Holds above the smaller bound, that included, and below the greater one.</summary>
            BetweenInclusiveLeft,
        }

        public CompareValueType compareValueType;
        public ValueCompareType valueCompareType;
        public LFloat compareValue;
        public LFloat betweenMinValue;
        public LFloat betweenMaxValue;

        /// <summary>Differences of HP are shares of the most that the robot can have.</summary>
        public bool valueAsPercentage;

        public bool Holds(FightableCharacter own, FightableCharacter opponent)
        {
            bool isHP = compareValueType == CompareValueType.Hp;
            LFloat ahead = isHP ? own.curHP - opponent.curHP : own.level - opponent.level;
            LFloat unit = isHP && valueAsPercentage ? own.maxHP : LFloat.one;
            LFloat value = compareValue * unit;
            LFloat min = betweenMinValue * unit;
            LFloat max = betweenMaxValue * unit;
            return valueCompareType switch
            {
                ValueCompareType.LessThan => ahead < value,
                ValueCompareType.LessThanOrEquals => ahead <= value,
                ValueCompareType.GreaterThan => ahead > value,
                ValueCompareType.GreaterThanOrEquals => ahead >= value,
                ValueCompareType.Equals => ahead == value,
                ValueCompareType.BetweenInclusive => ahead >= min && ahead <= max,
                ValueCompareType.BetweenInclusiveLeft => ahead >= min && ahead < max,
                _ => false,
            };
        }
    }
}
