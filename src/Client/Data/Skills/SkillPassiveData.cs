using Lua;

/// <summary>The status effects that a passive skill keeps on its owner at one level.</summary>
public class SkillPassiveData : IDataRow
{
    public int skillID;
    public int level;
    public readonly List<EffectInfo> statusEffects = [];

    public void From(TableHandle lt)
    {
        skillID = lt.GetInt("skillID");
        level = lt.GetInt("level");
        Cells.GetList(
            lt.GetString("statusEffects"),
            statusEffects,
            item =>
            {
                var effect = new EffectInfo();
                return effect.From(item, level) ? effect : null;
            }
        );
    }

    /// <summary>"name", at the skill's own level, or "name~level".</summary>
    public class EffectInfo
    {
        public string effectName = "";
        public int level;

        /// <summary>False without a name, and for level 0, which switches the effect off.</summary>
        public bool From(string str, int defaultLevel)
        {
            string[] parts = str.Split('~');
            effectName = parts[0];
            level = parts.Length > 1 ? Cells.ToInt(parts[1]) : defaultLevel;
            return effectName != "" && level > 0;
        }
    }
}
