/*
 * Tests one condition on how a robot compares to its opponent: Holds subtracts the opponent's
 * level or HP from the robot's, and compares the difference with one value or a range.
 * RobotFindOppoTrigger requires all its conditions to hold.
 */
using Engine;
using Lockstep.Math;

public partial class RobotFindOppoTrigger
{
    /// <summary>A condition on the difference between the robot's level or HP and its opponent's.</summary>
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

            /// <summary>Includes the minimum, but not the maximum.</summary>
            BetweenInclusiveLeft,
        }

        public CompareValueType compareValueType;
        public ValueCompareType valueCompareType;
        public LFloat compareValue;
        /// <summary>
        /// The bounds count only for the two Between types, which ignore compareValue.
        /// </summary>
        public LFloat betweenMinValue;
        public LFloat betweenMaxValue;

        /// <summary>Values for HP are fractions of the robot's maximum HP.</summary>
        public bool valueAsPercentage;

        public bool Holds(FightableCharacter own, FightableCharacter opponent)
        {
            bool isHP = compareValueType == CompareValueType.Hp;
            // Positive when the robot is ahead and negative when it is behind, so "at least 3
            // levels behind" is LessThanOrEquals with -3.
            LFloat ahead = isHP ? own.curHP - opponent.curHP : own.level - opponent.level;
            // With 200 maximum HP and a compareValue of 0.25 the limit is 50, so GreaterThan holds
            // at 120 HP against 60. Levels ignore valueAsPercentage.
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
