/*
 * Loads the template of each creature and warms the creature pool with copies of it. Load calls cb
 * after the template callback, so the early return for a missing template still completes the
 * entry.
 */
using Engine;
using KvPackSystem;

/// <param name="prealoadInfos">The number of copies of each template.</param>
/// <param name="robotAIRes">The AI for creatures with a player's body.</param>
public sealed class CreaturePreloader(IReadOnlyDictionary<string, int> prealoadInfos, string robotAIRes)
    : Preloader<KeyValuePair<string, int>>(prealoadInfos, PoolKey.CREATURE)
{
    /// <summary>
    /// Lets all entries load at the same time.
    /// </summary>
    protected override int MaxParallel => prealoadInfos.Count;

    protected override void Preload(KeyValuePair<string, int> element, Action cb) =>
        Preload(element.Key, element.Value, cb);

    public void Preload(string creatureName, int count, Action cb) =>
        Load(
            creatureName,
            ResourceType.Character,
            template =>
            {
                if (template == null)
                {
                    Log.Warning($"Failed to preload with creature [{creatureName}] is not existent");
                    return;
                }
                if (template.GetComponent<Character>() is { } character)
                    RoomStatic.CacheCharacterToPreload(character);
                // A count of 0 still gives one copy. Copies with a Player component get their
                // robot AI before they go back to the pool.
                Warm(
                    template,
                    Math.Max(1, count),
                    creature => creature.GetComponent<Player>()?.SetupRobotAI(robotAIRes, null)
                );
            },
            cb
        );
}
