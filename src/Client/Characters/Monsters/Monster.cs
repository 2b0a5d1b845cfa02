using Engine;
using Lockstep.Math;
using Lua;

/// <summary>A fighting character out of the monster tables.</summary>
public partial class Monster : FightableCharacter, IMonster
{
    /// <summary>How much more a furious monster does.</summary>
    [Data]
    public class FuryInfo
    {
        public float timeFactor = 1f;
        public float attackFactor = 1f;
        public float moveSpeedFactor = 1f;
    }

    public FuryInfo furyInfo = new();

    /// <summary>What shows the fury; the first one below the monster, where none is given.</summary>
    public SkinnedMeshRenderer? bodyMesh;
    public bool destroyOnDead = true;

    /// <summary>The states that open a hidden head info.</summary>
    public string[] showHeadInfoStates = [];
    public string monsterIcon = "";
    public float baseAttackIdleTimeFactor = 1f;

    /// <summary>Nobody gets behind it.</summary>
    public bool isMachine;

    /// <summary>The state that breaks a building to pieces.</summary>
    public string showFragmentModelStateNames = "Idle80";
    public Transform? ruin;
    public Transform? fragmentModel;
    public Transform? completeModel;

    public Monster() => faction = (int)FactionEnum.Monster;

    [NotData]
    public int monsterID { get; set; }

    [NotData]
    public int groupID { get; set; }

    [NotData]
    public int groupIndex { get; set; }

    [NotData]
    public string monsterName { get; set; } = "";

    [NotData]
    public bool isBoss { get; set; }

    [NotData]
    public string monsterHeadIcon { get; set; } = "";

    /// <summary>Scales how long it waits between attacks.</summary>
    [NotData]
    public float attackIdleTimeFactor { get; set; } = 1f;

    /// <summary>Null for a monster that nobody spawned.</summary>
    public MonsterSpawner? spawner { get; private set; }

    public MonsterSpawnInfo? spawnInfo { get; private set; }

    /// <summary>The record that the monster was set up from.</summary>
    [NotData]
    public MonsterData? monsterData { get; set; }

    public override bool acceptBackAttack => !isMachine;

    public virtual void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo) { }

    public virtual void InitLocally(MonsterData data, int monsterLevel, int strategyLevel) { }

    public FightableCharacter GetCharacter() => this;

    public int GetNetworkID() => networkID;

    public int GetMonsterID() => monsterID;

    public int GetLevel() => level;

    /// <param name="template">A monster whose HP this one takes over.</param>
    public void SetupMonsterData(MonsterData data, MonsterBonusInfo? bonusInfo, IMonster? template) { }

    /// <summary>Takes HP, attack and defence from a script.</summary>
    public void UpdateAttributes(TableHandle lt) { }

    public void EnableFuryMode(bool enabled) { }

    public void Clone(Vector3 position, Quaternion rotation, string defaultState) { }

    public void UpdateHeadInfo() { }
}
