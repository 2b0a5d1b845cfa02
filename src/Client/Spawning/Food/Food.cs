using Engine;
using Lockstep.Math;

/// <summary>
/// Food on the ground, until a player is near enough to get it. Dropped food jumps aside first; a rune needs one player
/// to stay near it for some time; everything else flies to the nearest player in reach.
/// </summary>
public partial class Food : GameplayObject
{
    private readonly FoodArc arc;
    private readonly FoodFlight flight;
    private readonly RuneCapture capture;
    private FoodSpawner? spawner;
    private FoodData? data;
    private Remembered<Character> dropper;

    public EFoodType foodType;
    public LFloat detectionRadius = 1;

    public Food()
    {
        arc = new(this);
        flight = new(this);
        capture = new(this);
    }

    /// <summary>Whether a robot is on its way to the food.</summary>
    [NotData]
    public bool isAITarget { get; set; }

    public FoodSpawnInfo spawnerInfo { get; private set; }
    public int foodID => spawnerInfo.foodID;

    /// <summary>Whether the food was dropped by a character or a rune.</summary>
    public bool isDropItem { get; private set; }

    /// <summary>The character that dropped the food; null if none did.</summary>
    public Character? dropCha => dropper.OrNone();

    /// <summary>Spawns food, whose kind is set afterwards. Null if the room has no pool for food.</summary>
    internal static Food? Spawn(SceneObject template, LVector3 position, LQuaternion rotation)
    {
        SceneObject? item = World
            .Current.Pools.Find(PoolKey.FOOD)
            ?.Spawn(template, position.ToVector3(), rotation.ToQuaternion());
        if (item == null)
            return null;
        item.Tag = template.Tag;
        Food food = item.GetOrAddComponent<Food>();
        food.transform3D.position = position;
        food.transform3D.rotation = rotation;
        return food;
    }

    /// <summary>Starts the life of food that a command asked for.</summary>
    public void Init(FoodSpawner spawner, int foodID, int networkID)
    {
        this.spawner = spawner;
        Begin(foodID, networkID);
    }

    /// <summary>Starts the life of food that a character dropped.</summary>
    public void Init(Character dropCha, int foodID, int networkID)
    {
        dropper = dropCha;
        InitOnRuneDrop(foodID, networkID);
    }

    public void InitOnRuneDrop(int foodID, int networkID)
    {
        isDropItem = true;
        Begin(foodID, networkID);
        arc.Start();
    }

    public override void OnFixedUpdate()
    {
        if (isDropItem && dropCha == null)
            dropper = null; // Food may lie around for minutes, and would keep the destroyed character in memory.
        if ((isDropItem || foodType == EFoodType.Crown) && !arc.IsOver)
        {
            arc.OnFixedUpdate();
            return;
        }
        base.OnFixedUpdate();
        if (!HasTurn || data == null)
            return;
        if (foodType == EFoodType.FoodRune)
            capture.OnFixedUpdate(data.runeCDTime);
        else if (foodType != EFoodType.None)
            flight.OnFixedUpdate();
    }

    public void EatFood(Player player) => OnReceiveCustomRoomMessage(player.playerID, GetNetWorkID());

    public virtual void OnPlayerEnterZone(Player player) => EatFood(player);

    /// <summary>Gives the food to a player, if <paramref name="netID"/> is its id.</summary>
    public void OnReceiveCustomRoomMessage(int playerID, int netID)
    {
        if (netID == 0 || netID != GetNetWorkID() || RoomStatic.GetPlayer(playerID) is not { } player)
            return;
        if (data == null)
        {
            Log.Warning($"No Food data  [{foodID}]{FoodDataManager.Place}");
            return;
        }
        player.OnEatFood(this);
        Messenger.Broadcast(MessengerEvents.ON_CREATURE_EAT_FOOD, playerID, netID, foodID);
        if (foodType != EFoodType.Pickable)
            data.GiveEffects(player, SceneObject);
        // A listener may have released the food already.
        if (netID == GetNetWorkID())
            Release();
    }

    /// <summary>Takes it out of the battle, eaten or not.</summary>
    public void Release()
    {
        Leave();
        if (World.Pools.Find(PoolKey.FOOD)?.Despawn(SceneObject) != true)
            SceneObject.Destroy();
    }

    public int GetNetWorkID() => spawnerInfo.networkID;

    public bool IsValid() => GetNetWorkID() != 0 && SceneObject.ActiveInHierarchy;

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        Leave();
        isAITarget = false; // Its robot no longer finds the food, and so can't free it.
        isDropItem = false;
        dropper = null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        capture.FindRing();
    }

    private void Begin(int foodID, int networkID)
    {
        flight.Reset();
        arc.Reset();
        ForgetRecords();
        spawnerInfo = new() { foodID = foodID, networkID = networkID };
        data = FoodDataManager.GetFoodData(foodID);
        if (data != null)
        {
            foodType = data.foodType;
            if (data.foodPickRadius > 0)
                detectionRadius = data.foodPickRadius;
        }
        if (foodType == EFoodType.FoodRune)
            capture.Reset();
        RoomStatic.AddFood(this);
    }

    /// <summary>Tells the spawner once that the food is gone, whatever the reason.</summary>
    private void Leave()
    {
        RoomStatic.RemoveFood(this);
        spawnerInfo = spawnerInfo with { networkID = 0 };
        FoodSpawner? teller = spawner.OrNone();
        spawner = null;
        teller?.OnEatFood(this);
    }
}
