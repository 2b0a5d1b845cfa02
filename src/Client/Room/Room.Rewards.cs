using Engine;

// Rewards that fall from monsters.
public partial class Room
{
    public void DropRoomRewards(RoomRewardData data, Vector3 position) { }
}
