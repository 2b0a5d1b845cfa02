/*
 * Hands all preloading work to one RoomPreloading that belongs to this room.
 */
using Lua;

// Loads what a battle needs before it begins.
public partial class Room
{
    private readonly RoomPreloading preloading;

    /// <summary>
    /// Created in the constructor because a field initializer can't refer to this.
    /// </summary>
    public Room() => preloading = new(this);

    public void CacheCharacterToPreload(Character character) => preloading.CacheCharacterToPreload(character);

    public void Preload(Action? onCompleted) => preloading.Preload(onCompleted);

    public void OnReceiveRoomPreloadData(TableHandle lt) => preloading.OnReceiveRoomPreloadData(lt);
}
