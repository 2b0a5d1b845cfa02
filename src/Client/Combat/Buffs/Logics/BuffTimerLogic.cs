/*
 * Counts down in simulated steps and adds the named buff to its character when the time is up.
 * OnStart looks the buff up and loads the counters; OnUpdate runs timeBy down, then, with contains
 * set, timeHold, before the next round begins. Without a buff name or data it idles, and it
 * doesn't end the effect by itself.
 */
using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Gives the character another buff after a while, once or several times.</summary>
public class BuffTimerLogic : CharacterBaseLogic
{
    /// <summary>Seconds before each time.</summary>
    public LFloat time;
    public int effectLevel = 1;
    public string effectName = "";

    /// <summary>The number of times; 0 also means once.</summary>
    public int interval;

    /// <summary>After each time, first waits for the duration of the added buff.</summary>
    public bool contains;

    private StatusEffectData? addedData;
    private LFloat timeBy;
    private LFloat timeHold;
    private int intervalCopy;

    public override void OnStart()
    {
        addedData = effectName == "" ? null : StatusEffectDataManager.GetStatusEffectData(effectName, effectLevel);
        timeHold = addedData?.time ?? LFloat.zero;
        timeBy = time;
        intervalCopy = interval;
    }

    public override void OnFinish()
    {
        timeBy = timeHold = LFloat.zero;
        addedData = null;
    }

    public override bool OnUpdate()
    {
        if (addedData == null)
            return true;
        if (timeBy > 0)
        {
            // Only the step that crosses zero adds the buff; afterwards this branch is skipped
            // until Restart loads timeBy again.
            timeBy -= LockstepManager.DeltaTime;
            if (timeBy <= 0)
                AddBuff(addedData);
        }
        else if (timeHold > 0)
        {
            timeHold -= LockstepManager.DeltaTime;
            if (timeHold <= 0)
                Restart();
        }
        return true;
    }

    /// <summary>
    /// With contains set, the next round has to wait until OnUpdate has run timeHold down;
    /// otherwise it starts here.
    /// </summary>
    private void AddBuff(StatusEffectData row)
    {
        intervalCopy--;
        timeHold = contains ? row.time : LFloat.zero;
        if (!contains)
            Restart();
        character!.AddBuff(
            effectName,
            effectLevel,
            BuffType.None,
            goMaker: null,
            triggerBuffName: null,
            loosely: false
        );
    }

    /// <summary>
    /// With interval 3 the counter goes 3, 2, 1, 0, which gives three buffs. With 0 it drops to -1
    /// after the first buff, so no round follows.
    /// </summary>
    private void Restart()
    {
        if (intervalCopy >= 1)
            timeBy = time;
    }
}
