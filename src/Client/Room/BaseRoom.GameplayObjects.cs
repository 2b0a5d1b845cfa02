// A list for other rooms' code. This client doesn't use it.
public abstract partial class BaseRoom
{
    private readonly List<GameplayObject> gameplayObjects = [];

    public List<GameplayObject> GetGameplayObject() => gameplayObjects;

    public void AddGameplayObject(GameplayObject? gameplayGO)
    {
        if (gameplayGO != null)
            gameplayObjects.Add(gameplayGO);
    }

    /// <summary>Removes an object from the list, even after it was destroyed.</summary>
    public void RemoveGameplayObject(GameplayObject? gameplayGO) => gameplayObjects.Remove(gameplayGO!);
}
