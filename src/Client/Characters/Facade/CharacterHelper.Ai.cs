using Engine;
using KvPackSystem;
using Lua;

public static partial class CharacterHelper
{
    public static void LockAllCharactersAI() => RoomStatic.LockAllCharactersAI();

    public static void UnlockAllCharactersAI() => RoomStatic.UnlockAllCharactersAI();

    public static void EnablePlayerAI(string characterName, bool enabled) =>
        (RoomStatic.GetCharacter(characterName) as Player)?.EnableAI(enabled);

    public static void EnableSelfPlayerAI(bool enabled) => RoomStatic.GetSelfPlayer()?.EnableAI(enabled);

    /// <summary>
    /// Loads the AIs that the character's <see cref="ExternalAILoader"/> names. The callback runs in any case.
    /// </summary>
    public static void LoadExternalAI(SceneObject? character, Action? func)
    {
        if (character.OrNone()?.GetComponent<ExternalAILoader>() is { } loader)
            loader.Load(func);
        else
            Guard.Tell(func);
    }

    /// <summary>
    /// Adds the listed AIs to those that the character's <see cref="ExternalAILoader"/> names, and loads them all. The
    /// callback runs in any case.
    /// </summary>
    public static void LoadExternalAI(SceneObject? character, TableHandle coopAIs, Action? func)
    {
        if (character.OrNone()?.GetComponent<ExternalAILoader>() is not { } loader)
        {
            Guard.Tell(func);
            return;
        }
        ResourceManager resources = ResourceManager.Instance;
        Remembered<ExternalAILoader> figure = loader;
        List<SceneObject?> providers = [];
        string[] names =
        [
            .. Enumerable.Range(1, coopAIs.Length).Select(i => coopAIs[i]).OfType<string>().Where(name => name != ""),
        ];
        Async.Waterfall(names, LoadNext, _ => LoadAll());

        void LoadNext(string name, Action<object?> done) =>
            resources.LoadWeaponAI(
                name,
                template =>
                {
                    if (template.IsAlive())
                        providers.Add(template);
                    done(null);
                }
            );

        void LoadAll()
        {
            if (figure.OrNone() == null) // The character has gone meanwhile.
            {
                Guard.Tell(func);
                return;
            }
            loader.cooperatedAIProviders = [.. loader.cooperatedAIProviders, .. providers];
            loader.Load(func);
        }
    }

    /// <summary>
    /// Loads the character's AIs for the lobby or for dialogues, see <see cref="ExternalAILoader.LoadSpecifiedAI"/>.
    /// </summary>
    public static void LoadSpecifiedAI(SceneObject? character, int type, Action? func)
    {
        if (character.OrNone()?.GetComponent<ExternalAILoader>() is { } loader)
            loader.LoadSpecifiedAI(type, func);
        else
            Guard.Tell(func);
    }
}
