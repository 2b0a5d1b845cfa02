using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Gives TP to the character, or takes some.</summary>
public class ChangeTPLogic : ChangePointsLogic
{
    public enum Option
    {
        ChangeByInterval,
        ChangeOnce,
    }

    public enum CalcBy
    {
        MaxTP,
        CurrentTP,
    }

    public CalcBy calcBy;
    public Option option;

    /// <summary>How many TP a loss leaves at least.</summary>
    public int minRemainingTP;

    protected override bool ChangesOnce => option == Option.ChangeOnce;

    /// <summary>A second has passed already, so that the second change may follow the first one at once.</summary>
    protected override LFloat FirstTicker => LFloat.one;

    protected override LFloat GetChange(StatusEffectData row) => row.changeTP;

    protected override void Change()
    {
        int baseValue = calcBy == CalcBy.MaxTP ? character!.maxTP : character!.curTP;
        character.ChangeTP(CalcAmount(baseValue, character.curTP, minRemainingTP), ChangeStatus.RecTPCommon);
    }
}
