using Engine;
using Lua;

public enum SkillShapType
{
    Front,
    Range,
}

/// <summary>When a robot should use a skill.</summary>
public class SkillAIData : IDataRow
{
    public int skillID;

    [Unread]
    public SkillShapType shapType;
    public bool needTarget;

    [Unread]
    public float minDistance;

    [Unread]
    public float maxDistance;

    /// <summary>The robot uses the skill only below a share of its HP.</summary>
    public bool checkHP;
    public float hpLessThan;

    /// <summary>The robot doesn't use the skill while one of these effects runs on it.</summary>
    public readonly List<string> noBuffs = [];

    /// <summary>The distances for robots of strategy level 0, 1 ...; the last one serves all above.</summary>
    public readonly List<DistanceInfo> distanceByStrategyLevels = [];

    public void From(TableHandle lt)
    {
        skillID = lt.GetInt("skillID");
        shapType = lt.GetEnum<SkillShapType>("shapType");
        needTarget = lt.GetBoolean("needTarget");
        minDistance = lt.GetFloat("minDistance");
        maxDistance = lt.GetFloat("maxDistance");
        string limit = lt.GetString("hpLessThan");
        checkHP = limit != "";
        hpLessThan = checkHP ? Cells.ToFloat(limit) : 0f;
        Cells.GetList(lt.GetString("noBuffs"), noBuffs, Cells.ToStr);
        Cells.GetList(lt.GetString("distanceByStrategyLevels"), distanceByStrategyLevels, DistanceInfo.Parse);
    }

    /// <summary>The distances to an opponent at which the skill is used.</summary>
    public class DistanceInfo
    {
        public float min;
        public float max;

        /// <summary>Reads "max" or "min~max".</summary>
        public static DistanceInfo Parse(string text) =>
            text.Split('~') is [var min, var max, ..]
                ? new() { min = Cells.ToFloat(min), max = Cells.ToFloat(max) }
                : new() { max = Cells.ToFloat(text) };
    }
}
