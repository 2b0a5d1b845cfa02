using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Gives SP to the character, or takes some.</summary>
public class ChangeSPLogic : ChangePointsLogic
{
    public enum Option
    {
        ChangeByInterval,
        ChangeOnce,
    }

    public enum CalcBy
    {
        MaxSP,
        CurrentSP,
    }

    public CalcBy calcBy;
    public Option option;

    /// <summary>How many SP a loss leaves at least.</summary>
    public int minRemainingSP;

    protected override bool ChangesOnce => option == Option.ChangeOnce;

    protected override LFloat GetChange(StatusEffectData row) => row.changeSP;

    protected override void Change()
    {
        int baseValue = calcBy == CalcBy.MaxSP ? character!.maxSP : character!.curSP;
        character.ChangeSP(CalcAmount(baseValue, character.curSP, minRemainingSP), ChangeStatus.RecSPCommon);
    }
}
