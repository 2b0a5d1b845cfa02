using Engine;

/// <summary>Makes a monster of a character that has a player's body.</summary>
public class MonsterPlayer : Component, IMonster
{
    public int networkID { get; private set; }
    public int monsterID { get; private set; }
    public int level { get; private set; }

    public Player player { get; private set; } = null!;

    /// <summary>Names of buffs that don't harm it.</summary>
    public List<string> immuneBuffs { get; } = [];

    public void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo) { }

    public void InitLocally(MonsterData data, int monsterLevel, int strategyLevel) { }

    public FightableCharacter GetCharacter() => player;

    public int GetNetworkID() => networkID;

    public int GetMonsterID() => monsterID;

    public int GetLevel() => level;

    /// <summary>Nothing: the player's own end gives it back.</summary>
    public void Release() { }

    protected override void OnCreated() => player = GetComponent<Player>()!;
}
