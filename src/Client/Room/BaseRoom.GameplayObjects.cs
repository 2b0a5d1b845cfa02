// A list that rooms of others may keep. This one does nothing with it.
public abstract partial class BaseRoom
{
    private readonly List<GameplayObject> gameplayObjects = [];

    public List<GameplayObject> GetGameplayObject() => gameplayObjects;

    public void AddGameplayObject(GameplayObject? gameplayGO)
    {
        if (gameplayGO != null)
            gameplayObjects.Add(gameplayGO);
    }

    /// <summary>Forgets an object, also one that is destroyed.</summary>
    public void RemoveGameplayObject(GameplayObject? gameplayGO) => gameplayObjects.Remove(gameplayGO!);
}
