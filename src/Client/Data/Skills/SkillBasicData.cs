using Engine;
using Lua;

/// <summary>The data of a skill that don't depend on its level.</summary>
public class SkillBasicData : IDataRow
{
    public int skillID;

    [Unread]
    public int attackID;

    /// <summary>The character state that casts the skill.</summary>
    public string stateName = "";

    /// <summary>The picture on the skill's button.</summary>
    public string icon = "";
    public int skillMask;
    public AttackType attackType;
    public AttackSkillType attackSkillType;
    public bool forceCast;
    public bool cdAdjustable;

    [Unread]
    public readonly List<string> dialogueTexts = [];

    [Unread]
    public readonly List<AudioInfo> extraAudioInfos = [];

    public void From(TableHandle lt)
    {
        skillID = lt.GetInt("skillID");
        stateName = lt.GetString("stateName");
        icon = lt.GetString("icon");
        skillMask = lt.GetInt("skillMask");
        attackType = AttackTypeConverter.From(lt.GetInt("attackType"));
        attackSkillType = SkillTypeConverter.From(lt.GetInt("attackSkillType"));
        forceCast = lt.GetInt("forceCast") != 0;
        cdAdjustable = lt.GetInt("cdAdjustable") != 0;
        Cells.GetList(lt.GetString("dialogueTexts"), dialogueTexts, Cells.ToStr);
        extraAudioInfos.Clear();
    }
}
