using Engine;
using Lockstep.Math;
using Lua;

/// <summary>
/// A kind of monster. Its attributes are those of the level requested last, so copy them when a monster is set up
/// instead of reading them later.
/// </summary>
public class MonsterData : IDataRow
{
    public const int FullSP = 100;

    public int monsterID { get; private set; }

    /// <summary>The name under which the tables of attributes list the monster.</summary>
    public string tag { get; private set; } = "";

    [Unread]
    public Race race { get; private set; }
    public string prefab { get; private set; } = "";

    /// <summary>The hero whose body the monster has, if it has a player's.</summary>
    public int heroID { get; private set; }
    public float heroMoveSpeed { get; private set; }
    public CharacterGender gender { get; private set; }
    public string name { get; private set; } = "";
    public CharacterWeight weight { get; private set; }
    public Vector3 fxScale { get; private set; }
    public string fxClass { get; private set; } = "";
    public float armorRecoveryTime { get; private set; }

    [Unread]
    public string description { get; private set; } = "";
    public string icon { get; private set; } = "";
    public int bossValue { get; private set; }

    [Unread]
    public int buffResistID { get; private set; }
    public int buffImmuneID { get; private set; }

    public readonly List<int> skillIDs = [];
    public readonly List<BaseFXConfig> baseFXs = [];
    public readonly List<BuffTimeBonus> buffTimeBonuses = [];

    /// <summary>Names of buffs; all monsters that are immune to the same ones share the list.</summary>
    public List<string> immnueBuffs = [];

    public int basicArmor;
    public int basicHP;
    public int basicAttack;
    public int basicDefence;
    public int basicCrit;
    public LFloat basicCritResist;
    public int maxSP;

    public virtual void From(TableHandle lt)
    {
        monsterID = lt.GetInt("monsterID");
        tag = lt.GetString("tag");
        prefab = lt.GetString("prefab");
        heroID = lt.GetInt("heroID");
        heroMoveSpeed = lt.GetFloat("heroMoveSpeed");
        gender = lt.GetEnum<CharacterGender>("gender");
        name = lt.GetString("name");
        fxClass = lt.GetString("fxClass");
        armorRecoveryTime = lt.GetFloat("armorRecoveryTime");
        bossValue = lt.GetInt("bossValue");
        buffResistID = lt.GetInt("buffResistID");
        buffImmuneID = lt.GetInt("buffImmuneID");
        description = lt.GetString("description");
        icon = lt.GetString("icon");
        Cells.GetList(lt.GetString("skillIDs"), skillIDs, Cells.ToInt);
        fxScale = Cells.ParseVector3(lt.GetString("fxScale"), ';');
        race = lt.GetEnum<Race>("race");
        weight = lt.GetEnum<CharacterWeight>("weight");
        Cells.GetList(lt.GetString("baseFXConfigs"), baseFXs, MonsterDataManager.ExpectMonsterBaseFXConfig);
        Cells.GetList(
            lt.GetString("buffTimeBonuses"),
            buffTimeBonuses,
            item =>
            {
                var bonus = new BuffTimeBonus();
                bonus.From(item);
                return bonus;
            }
        );
    }

    public void SetAttributes(MonsterAttrData attributes)
    {
        basicArmor = attributes.basicArmor;
        basicHP = attributes.basicHP;
        basicAttack = attributes.basicAttack;
        basicDefence = attributes.basicDefence;
        basicCrit = attributes.basicCrit;
        basicCritResist = attributes.basicCritResist;
        maxSP = FullSP;
    }
}
