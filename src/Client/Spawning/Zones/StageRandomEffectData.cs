using Lua;

/// <summary>How a status effect of an effect zone works, by its name and level.</summary>
public class StageRandomEffectData : IDataRow
{
    public string name = "";
    public int level;

    /// <summary>A <see cref="StageRandomEffectLogic.TargetType"/>.</summary>
    public int targetType;

    /// <summary>A <see cref="StageRandomEffectLogic.ExecutionMode"/>.</summary>
    public int isLoop;

    /// <summary>Seconds.</summary>
    public int interval;

    /// <summary>How far beyond the detection radius a character keeps the effect.</summary>
    public float awayThreshold;

    public void From(TableHandle lt)
    {
        name = lt.GetStringLoosely("name");
        level = lt.GetIntLoosely("level");
        targetType = lt.GetIntLoosely("targetType");
        isLoop = lt.GetIntLoosely("isLoop");
        interval = lt.GetIntLoosely("interval");
        awayThreshold = lt.GetFloatLoosely("awayThreshold");
    }
}
