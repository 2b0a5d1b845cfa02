using Engine;
using Lua;

/// <summary>How a status effect shows.</summary>
public class StatusEffectShowData : IDataRow
{
    public string name = "";
    public string showName = "";
    public string icon = "";

    /// <summary>The effect above the character's head.</summary>
    public string headFX = "";
    public string buffTagIcon = "";
    public int hudFontSize;
    public bool visOnBattleCharInfo;
    public bool visOnHeadInfo;
    public bool visOnHud;
    public bool visOnBuffTag;

    /// <summary>One of <see cref="DamageStatus"/>, or a number without meaning.</summary>
    public int damageStatus;

    /// <summary>The key of the name that rises over whoever gets the effect.</summary>
    public string hudName = "";

    // Codes of symbols in floating texts.
    public string hudIcon = "";

    [Unread]
    public string hudIconName = "";

    public void From(TableHandle lt)
    {
        name = lt.GetString("name");
        showName = lt.GetString("showName");
        icon = lt.GetString("icon");
        headFX = lt.GetString("headFX");
        buffTagIcon = lt.GetString("buffTagIcon");
        hudFontSize = lt.GetInt("hudFontSize");
        visOnBattleCharInfo = lt.GetInt("visOnBattleCharInfo") != 0;
        visOnHeadInfo = lt.GetInt("visOnHeadInfo") != 0;
        visOnHud = lt.GetInt("visOnHud") != 0;
        visOnBuffTag = lt.GetInt("visOnBuffTag") != 0;
        damageStatus = lt.GetInt("damageStatus");
        hudName = lt.GetString("hudSymCodeNames").Replace(";", "");
        hudIcon = lt.GetString("hudSymCodeIcons").Replace(";", "");
        hudIconName = hudIcon + hudName;
    }
}
