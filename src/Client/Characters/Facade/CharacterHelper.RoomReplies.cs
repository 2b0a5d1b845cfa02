using Lua;

// The server's replies to the room, which scripts pass on.
public static partial class CharacterHelper
{
    public static void ReceiveRoomPreloadData(TableHandle lt) => Room.current?.OnReceiveRoomPreloadData(lt);

    public static void ReceiveRoomCommand(TableHandle lt) => Room.current?.OnReceiveRoomCommand(lt);

    public static void ReceivePuppetRequest(TableHandle lt) => Room.current?.OnReceivePuppetRequest(lt);

    public static void ReceiveCustomRoomMessage(TableHandle lt) => Room.current?.OnReceiveCustomRoomMessage(lt);

    // Scripts call them, without effect.

    public static void ReceiveGuardianPetRequest(TableHandle? lt) { }

    public static void SetReplicationRoomRouteID(int id) { }
}
