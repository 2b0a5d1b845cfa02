using Engine;
using Lockstep.Math;

/// <summary>Food that lies on the ground until a player is near enough to get it.</summary>
public class Food : GameplayObject
{
    public EFoodType foodType;
    public LFloat detectionRadius = 1;

    /// <summary>A robot is on its way to it.</summary>
    [NotData]
    public bool isAITarget { get; set; }

    public FoodSpawnInfo spawnerInfo { get; private set; }
    public int foodID => spawnerInfo.foodID;

    /// <summary>It fell from somebody or from a rune.</summary>
    public bool isDropItem { get; private set; }

    public void Init(FoodSpawner spawner, int foodID, int networkID) { }

    public void Init(Character dropCha, int foodID, int networkID) { }

    public void InitOnRuneDrop(int foodID, int networkID)
    {
        spawnerInfo = new() { foodID = foodID, networkID = networkID };
        isDropItem = true;
    }

    public void EatFood(Player player) { }

    public virtual void OnPlayerEnterZone(Player player) => EatFood(player);

    public void OnReceiveCustomRoomMessage(int playerID, int netID) { }

    public void Release() { }

    public int GetNetWorkID() => spawnerInfo.networkID;

    public bool IsValid() => GetNetWorkID() != 0 && SceneObject.ActiveInHierarchy;
}
