/*
 * Holds the values of one status effect at one level, as read from a row of a Lua table. From
 * copies the columns into the fields and splits the list columns into items with Cells.GetList.
 * Bonus times go through ToTimeBonusBuffData, which drops items without a name and throws on items
 * without a bonus, so a malformed item is reported while the row is read and not during a fight.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>What a status effect does at one level. It replaces the values of the effect's template, all of them.</summary>
public class StatusEffectData : IDataRow
{
    public string name = "";
    public int level;

    /// <summary>
    /// The buff whose level on the target this one takes over, see <see cref="StatusEffectNameSpace.AddBuffAction"/>.
    /// </summary>
    public string specifiedLevelBuff = "";

    [Unread]
    public int weaponType;
    /// <summary>
    /// This field and those below have no mark for "not set": a zero in the row counts as zero and
    /// doesn't fall back on the template's value.
    /// </summary>
    public LFloat time;
    public LFloat logicCooldownTime;
    public LFloat triggerRatio;
    public int maxTriggerTimes;
    public LFloat changeHP;
    public LFloat changeSP;
    public LFloat changeTP;

    /// <summary>The size of a shield, as a fraction of the maximum HP.</summary>
    public LFloat damageCounteraction;

    [Unread]
    public int minHP;

    // See CharacterEnhancement.
    public LFloat attackValueEnh;
    public LFloat attackEnh;
    public LFloat defenceValueEnh;
    public LFloat defenceEnh;
    public LFloat attackSpeedEnh;
    public LFloat damResistEnh;
    public LFloat foodExpEnh;
    public LFloat moveSpeedEnh;
    public LFloat foodAutoPickRadiusEnh;
    public LFloat skillCDRecEnh;
    public LFloat healCoefficientEnh;
    public LFloat addHPCoefficientEnh;

    // What conditions compare with.
    public LFloat attrConValueHP;
    public LFloat attrConValueSP;
    public LFloat attrConValueTP;

    // How much actions change.
    public LFloat attrActValueHP;
    public LFloat attrActValueSP;
    public LFloat attrActValueTP;

    /// <summary>
    /// The lists are readonly, which fixes the list objects but not their contents. Code that holds
    /// a row shares its lists and must not change them for one character only.
    /// </summary>
    public readonly List<LFloat> alterCoefficients = [];
    public readonly List<LFloat> alterMaxLimits = [];
    public readonly List<TimeBonusBuffData> extraBuffTimeBonus = [];
    public readonly List<string> extraImmnueBuffs = [];

    [Unread]
    public readonly List<int> puppetIDs = [];
    public readonly List<int> buffDamages = [];
    /// <summary>
    /// Belongs to the row and not to a character, so a note written for one buff replaces the one
    /// before it for all users of this row.
    /// </summary>
    public readonly BuffAssistData assistData = new();

    /// <summary>
    /// The strings are the column names of the table. Renaming a field leaves them valid, but
    /// renaming a column, or adding a field that the table should fill, needs a change here.
    /// </summary>
    public void From(TableHandle lt)
    {
        name = lt.GetString("name");
        level = lt.GetInt("level");
        specifiedLevelBuff = lt.GetString("specifiedLevelBuff");
        time = lt.GetLFloat("time");
        logicCooldownTime = lt.GetLFloat("logicCooldownTime");
        triggerRatio = lt.GetLFloat("triggerRatio");
        maxTriggerTimes = lt.GetInt("maxTriggerTimes");
        changeHP = lt.GetLFloat("changeHP");
        changeSP = lt.GetLFloat("changeSP");
        changeTP = lt.GetLFloat("changeTP");
        damageCounteraction = lt.GetLFloat("damageCounteraction");
        minHP = lt.GetInt("minHP");
        attackValueEnh = lt.GetLFloat("attackValueEnh");
        attackEnh = lt.GetLFloat("attackEnh");
        defenceValueEnh = lt.GetLFloat("defenceValueEnh");
        defenceEnh = lt.GetLFloat("defenceEnh");
        attackSpeedEnh = lt.GetLFloat("attackSpeedEnh");
        damResistEnh = lt.GetLFloat("damResistEnh");
        foodExpEnh = lt.GetLFloat("foodExpEnh");
        moveSpeedEnh = lt.GetLFloat("moveSpeedEnh");
        foodAutoPickRadiusEnh = lt.GetLFloat("foodAutoPickRadiusEnh");
        skillCDRecEnh = lt.GetLFloat("skillCDRecEnh");
        healCoefficientEnh = lt.GetLFloat("healCoefficientEnh");
        addHPCoefficientEnh = lt.GetLFloat("addHPCoefficientEnh");
        attrConValueHP = lt.GetLFloat("attrConValueHP");
        attrConValueSP = lt.GetLFloat("attrConValueSP");
        attrConValueTP = lt.GetLFloat("attrConValueTP");
        attrActValueHP = lt.GetLFloat("attrActValueHP");
        attrActValueSP = lt.GetLFloat("attrActValueSP");
        attrActValueTP = lt.GetLFloat("attrActValueTP");
        Cells.GetList(lt.GetString("extraBuffTimeBonus"), extraBuffTimeBonus, ToTimeBonusBuffData);
        Cells.GetList(lt.GetString("extraImmnueBuffs"), extraImmnueBuffs, static buff => buff, "");
        Cells.GetList(lt.GetString("puppetIDs"), puppetIDs, Cells.ToInt, 0);
        Cells.GetList(lt.GetString("buffDamages"), buffDamages, Cells.ToInt, 0);
    }

    /// <summary>Reads "buffName~bonus"; null for an item without a name.</summary>
    public static TimeBonusBuffData? ToTimeBonusBuffData(string text)
    {
        // "haste~0.5" gives the name "haste" and the bonus 0.5. "~0.5" and an empty text give
        // null, and "haste" alone throws. Parts after the second are ignored. The bonus is an
        // ordinary decimal here, unlike in BuffTimeBonus, which takes a raw value.
        string[] parts = text.Split('~');
        if (parts[0] == "")
            return null;
        return parts.Length > 1
            ? new() { buffName = parts[0], bonus = Cells.ToFloat(parts[1]) }
            : throw new FormatException($"'{text}' should be formatted as 'buffName~bonus'");
    }
}
