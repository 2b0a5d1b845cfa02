/// <summary>What makes a monster of a character: the character itself, or a component beside it.</summary>
public interface IMonster
{
    /// <param name="bonusInfo">Null for a monster without any.</param>
    void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo);

    FightableCharacter GetCharacter();

    int GetNetworkID();

    int GetMonsterID();

    int GetLevel();

    /// <summary>Gives the monster back to its pool.</summary>
    void Release();

    /// <summary>Prepares a monster that no spawner has made.</summary>
    void InitLocally(MonsterData data, int monsterLevel, int strategyLevel);
}
