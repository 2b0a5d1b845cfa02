/*
 * Finds the prefab for each monster id, loads it and warms the monster pool with copies, up to a
 * limit per entry.
 */
using Engine;
using KvPackSystem;

/// <summary>Fills the pools of monsters before a battle.</summary>
public sealed class MonsterPreloader(List<PreloadMonsterInfo> prealoadMonsterInfos)
    : Preloader<PreloadMonsterInfo>(prealoadMonsterInfos, PoolKey.MONSTER)
{
    protected override void Preload(PreloadMonsterInfo element, Action cb) =>
        Preload(element.monsterID, element.count, cb);

    public void Preload(int monsterID, int maxCount, Action cb)
    {
        string? prefab = MonsterDataManager.GetMonsterPrefab(monsterID);
        Load(
            prefab,
            ResourceType.Character,
            template =>
            {
                if (template == null)
                {
                    Log.Warning(
                        $"Failed to preload with monsterID [{monsterID}] as its prefab [{prefab}] is not existent"
                    );
                    // Leaves only this callback: Load still calls cb afterwards, so a missing
                    // prefab doesn't hold up the others.
                    return;
                }
                if (template.GetComponent<Character>() is { } character)
                    RoomStatic.CacheCharacterToPreload(character);
                // With a limit of 5, a maxCount of 8 gives 5 copies and one of 3 gives 3.
                Warm(template, Math.Min(maxCount, Limits.maxAmountToPreloadPerMonsterType));
            },
            cb
        );
    }
}
