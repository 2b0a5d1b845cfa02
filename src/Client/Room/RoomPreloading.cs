using Lua;

/// <summary>Warms the pools with all that a stage will need.</summary>
public sealed class RoomPreloading
{
    public void CacheCharacterToPreload(Character character) { }

    public void Preload(Action? onCompleted) => onCompleted?.Invoke();

    public void OnReceiveRoomPreloadData(TableHandle lt) { }
}
