/// <summary>What makes a monster of a character: the character itself, or a component beside it.</summary>
public interface IMonster
{
    /// <param name="bonusInfo">Null for a monster without any.</param>
    void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo);

    FightableCharacter GetCharacter();

    int GetNetworkID();

    int GetMonsterID();

    int GetLevel();

    /// <summary>Gives the monster back.</summary>
    void Release();

    /// <summary>For a monster that nobody spawned.</summary>
    void InitLocally(MonsterData data, int monsterLevel, int strategyLevel);
}
