using Engine;
using KvPackSystem;

/// <summary>Brings every monster of the tables and every hero, one after the other, each alone with the player.</summary>
internal sealed class EveryFighter
{
    /// <summary>The number before the ids of heroes in a monster's place. No monster has a higher one.</summary>
    private const int Heroes = 100;
    private const int HeroCount = 3;

    private readonly World world;

    /// <param name="world">Shows the scene "Glade".</param>
    public EveryFighter(World world)
    {
        this.world = world;
        // Without dying, or the next wave would come.
        foreach (Monster monster in world.FindAll<Monster>())
            monster.SceneObject.SetActive(false);
        LuaManager
            .Launch()
            .DoString(
                $$"""
                for hero, prefab in ipairs { 'Knight', 'Mage', 'Ranger' } do
                    MonsterDataManager.InitMonsterData {
                        { monsterID = {{Heroes}} + hero, prefab = 'Fighters/' .. prefab, tag = 'Shadow', heroID = hero },
                    }
                end
                """,
                "test"
            );
    }

    public static string NameOf(FightableCharacter fighter) => fighter.SceneObject.Name.Split('(')[0];

    /// <param name="isWantedAgain">Whether another one of the same kind comes next.</param>
    public IEnumerable<FightableCharacter> Show(Func<FightableCharacter, bool>? isWantedAgain = null)
    {
        for (int id = 1; id <= Heroes + HeroCount; id++)
        {
            if (MonsterDataManager.GetMonsterPrefab(id) is not { Length: > 0 })
                continue;
            bool again = true;
            while (again)
            {
                FightableCharacter fighter = Bring(id);
                yield return fighter;
                again = isWantedAgain?.Invoke(fighter) == true;
                Clear();
            }
        }
    }

    public FightableCharacter Bring(int monsterID)
    {
        var command = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        command.monsterData.monsterInfos.Add(
            new()
            {
                monsterID = monsterID,
                level = 1,
                networkID = 900,
                faction = (int)FactionEnum.Monster,
            }
        );
        RoomCommandHandler handler = world.FindFirst<RoomCommandHandler>()!;
        var spawner = (MonsterSpawner)RoomCommandImplementerManager.Instance!.AssignImplementer(command, handler)!;
        world.Run(seconds: 0.2f);
        return spawner.aliveMonsters[0].GetCharacter();
    }

    /// <summary>Leaves the player alone.</summary>
    public void Clear()
    {
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters().ToArray())
        {
            if (fighter != RoomStatic.GetSelfPlayer() && fighter.SceneObject.ActiveSelf)
                fighter.Release();
        }
        world.Run(seconds: 0.1f);
    }
}
