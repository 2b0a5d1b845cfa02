using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>The base of logics that change a character's HP, SP or TP, once or again and again.</summary>
public abstract class ChangePointsLogic : CharacterBaseLogic
{
    /// <summary>The size of one change: a fraction of the base value, or points. Below 0 it is a loss.</summary>
    public LFloat value;
    public bool valueAsPercentage = true;
    public LFloat interval;

    /// <summary>Seconds before the first change.</summary>
    public LFloat delay;

    /// <summary>The times count frames of the current animation, not seconds.</summary>
    public bool changeByFrame;

    /// <summary>The time stands still while the AI of all characters is locked, for example by a dialogue.</summary>
    public bool waitsForDialogues;

    private LFloat ticker;
    private bool isStarted;

    public override bool doneable => true;

    /// <summary>The size of one change for all stacks together.</summary>
    protected LFloat accumulatedValue { get; private set; }

    protected abstract bool ChangesOnce { get; }

    /// <summary>The time that counts as passed when the effect starts.</summary>
    protected virtual LFloat FirstTicker => LFloat.zero;

    public override void OnStart()
    {
        if (effectData is { } row)
            value = GetChange(row);
        accumulatedValue = value;
        ticker = FirstTicker;
        isStarted = false;
    }

    public override void OnFinish() { }

    /// <summary>Makes at most one change. Overdue ones follow in the next steps.</summary>
    public override bool OnUpdate()
    {
        if (waitsForDialogues && RoomStatic.IsLockingCharactersAI())
            return true;
        ticker += changeByFrame ? character!.GetCurrentStateAnimationFrameDiff() : LockstepManager.DeltaTime;
        if (!isStarted && ticker > delay)
        {
            isStarted = true;
            ticker -= delay;
            ChangeIfAlive();
        }
        else if (isStarted && !ChangesOnce && ticker >= interval)
        {
            ticker -= interval;
            ChangeIfAlive();
        }
        return !isStarted || !ChangesOnce;
    }

    public override void OnAccumulate(StatusEffect.InnerData other) => accumulatedValue += GetShare(other);

    public override void OnAccumulationDecrease(StatusEffect.InnerData other) => accumulatedValue -= GetShare(other);

    /// <summary>The value from the table's column for this logic.</summary>
    protected abstract LFloat GetChange(StatusEffectData row);

    protected abstract void Change();

    protected int CalcAmount(int baseValue) =>
        (valueAsPercentage ? accumulatedValue * baseValue : accumulatedValue).ToInt();

    /// <summary>The size of a change. A loss leaves the minimum.</summary>
    protected int CalcAmount(int baseValue, int current, int minRemaining)
    {
        int amount = CalcAmount(baseValue);
        if (accumulatedValue >= 0)
            return amount;
        if (current <= minRemaining)
            return 0;
        return minRemaining < 1 ? amount : Math.Max(amount, minRemaining - current);
    }

    private LFloat GetShare(StatusEffect.InnerData stack) => stack.effectData is { } row ? GetChange(row) : value;

    private void ChangeIfAlive()
    {
        if (!character!.isDead)
            Change();
    }
}
