using System.Globalization;
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>The data of a player that scripts set.</summary>
public class PlayerData
{
    /// <summary>The scripts' own record, which they get back whenever they are asked about the player.</summary>
    public TableHandle? luaData { get; set; }

    public int playerID { get; set; }

    /// <summary>Says which animations the player has, and which icon stands beside its name.</summary>
    public int careerID { get; set; }
    public CharacterGender gender { get; set; } = CharacterGender.Man;
    public int creatureID { get; set; }
    public string? creatureBranchType { get; set; }
    public string? name { get; set; }
    public string? titleName { get; set; }
    public int level { get; set; }

    /// <summary>0 leaves the player on the side that it is on.</summary>
    public int faction { get; set; }
    public int maxHP { get; set; }
    public int maxSP { get; set; }
    public int maxTP { get; set; }
    public int curHP { get; set; }

    /// <summary>How much one mark of the HP bar stands for.</summary>
    public int hpPerGridValue { get; set; }
    public int attack { get; set; }
    public int defence { get; set; }
    public float spRecovery { get; set; }
    public float tpRecovery { get; set; }
    public float healballRatio { get; set; }
    public LFloat moveSpeed { get; set; }
    public float attackSpeedBonus { get; set; }

    /// <summary>0 for the usual distance.</summary>
    public float eyeSightDis { get; set; }
    public float scaleFactorForCameraDis { get; set; }
    public List<int> skillIDs { get; set; } = [];
    public Vector3 fxScale { get; set; }
    public string? aiPreafab { get; set; }

    /// <summary>The fraction of the maximum HP that a player recovers with new data.</summary>
    public LFloat recoverHPRatio { get; set; }

    /// <summary>Whether the computer plays this player.</summary>
    public bool aiEnabled { get; set; }

    /// <summary>The player that all others hunt. It can't take food.</summary>
    public bool isDevils { get; set; }
    public bool charInfoDisabled { get; set; }
    public bool disableNameOfCharInfo { get; set; }
    public bool disableLevelOfCharInfo { get; set; }
    public bool isNPC { get; set; }
    public bool isMonster { get; set; }

    /// <summary>Doesn't count as a person.</summary>
    public bool isRobot { get; set; }
    public bool isLocalRobot { get; set; }

    /// <summary>Whether what the player wears may stay loaded after the battle.</summary>
    public bool resourceCacheable { get; set; }
    public int strategyLevel { get; set; }

    /// <summary>The index of the player's start position in the room.</summary>
    public int slotIndex { get; set; }

    public bool isValid => luaData != null;

    public void SetLuaData(TableHandle? lt) => luaData = lt;

    public void SetMoveSpeed(LFloat speed) => moveSpeed = speed;

    public void From(TableHandle lt)
    {
        luaData = lt;
        playerID = lt.GetInt("playerID");
        RefreshData(lt);
    }

    /// <summary>Takes over all values that scripts can set, except the player's id.</summary>
    public void RefreshData(TableHandle lt)
    {
        charInfoDisabled = disableLevelOfCharInfo = false;
        isNPC = isMonster = isLocalRobot = resourceCacheable = false;
        strategyLevel = 0;

        titleName = lt.GetString("titleName");
        name = lt.GetString("name");
        creatureID = lt.GetInt("creatureID");
        creatureBranchType = lt.GetString("creatureBranchType");
        level = lt.GetInt("level");
        faction = lt.GetInt("faction");
        maxHP = lt.GetInt("maxHP");
        maxSP = lt.GetInt("maxSP");
        hpPerGridValue = lt.GetInt("hpPerGridValue");
        recoverHPRatio = lt.GetLFloat("recoverHPRatio");
        aiPreafab = lt.GetString("aiPreafab");
        attack = lt.GetInt("attack");
        moveSpeed = lt.GetLFloat("moveSpeed");
        slotIndex = lt.GetInt("slotIndex");
        scaleFactorForCameraDis = lt.GetFloat("scaleFactorForCameraDis");
        ReadSkills(lt);
        fxScale = ReadScale(lt.GetString("fxScale"));
        aiEnabled = lt.GetBoolean("aiEnabled");
        isDevils = lt.GetBoolean("isDevils");
        isRobot = lt.GetBoolean("isRobot");
        isMonster = lt.GetBoolean("isMonster");
        disableNameOfCharInfo = lt.GetBoolean("disableNameOfCharInfo");
    }

    private void ReadSkills(TableHandle lt)
    {
        skillIDs.Clear();
        if (!lt.ContainsKey("skillIDs"))
            return;
        foreach (object? id in TableCells.GetTable(lt, "skillIDs").GetArrayEnumerator<object?>())
        {
            if (id != null)
                skillIDs.Add(Convert.ToInt32(id, CultureInfo.InvariantCulture));
        }
    }

    /// <summary>One number for all directions, two for across and up, or three.</summary>
    private static Vector3 ReadScale(string text)
    {
        if (text == "")
            return Vector3.One;
        float[] parts = [.. text.Split(';').Select(Cells.ToFloat)];
        return parts switch
        {
            [var all] => new(all, all, all),
            [var x, var y] => new(x, y, 1f),
            _ => new(parts[0], parts[1], parts[2]),
        };
    }
}
