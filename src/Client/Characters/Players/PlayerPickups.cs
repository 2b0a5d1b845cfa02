using Engine;

/// <summary>A player's food, the item that it carries, and the interactive objects in its reach.</summary>
public sealed class PlayerPickups(Player player)
{
    /// <summary>The objects in reach, the last reached first.</summary>
    private readonly List<InteractiveObject> interactiveObjects = [];

    public InteractiveObject? InReach => interactiveObjects.FirstOrDefault();

    public void TakeEffect(string effectName)
    {
        if (!player.isDead)
            player.AddStatusEffect(effectName, player.SceneObject);
    }

    public void TakeSPBall()
    {
        if (!player.isDead)
            player.ChangeSP(player.maxSP, ChangeStatus.RecSPCommon);
    }

    /// <summary>Whether the player may take the food: it holds one thing at a time.</summary>
    public bool CanTake(Food food) =>
        !player.isDead
        && !player.playerData.isDevils
        && (food.foodType != EFoodType.Pickable || player.curPropFoodID == 0);

    public void Take(Food food)
    {
        if (player.isSelf)
            GameGlobalSettings.Instance?.playerOptions.audioOnGetFood.Play(player.SceneObject);
        if (FoodDataManager.GetFoodData(food.foodID) is not { } data)
            return;
        if (food.foodType == EFoodType.Pickable)
            player.curPropFoodID = data.foodID;
        else if (data.foodType == EFoodType.FoodRune)
            player.lastGetRunePos = food.transform3D.position;
    }

    /// <summary>A dead player keeps the item, since effects don't last beyond death.</summary>
    public void UseProp()
    {
        int foodID = player.curPropFoodID;
        if (
            player.isDead
            || foodID == 0
            || FoodDataManager.GetFoodData(foodID) is not { foodType: EFoodType.Pickable } data
        )
            return;
        player.curPropFoodID = 0;
        data.GiveEffects(player, player.SceneObject);
        if (player.isSelf)
            Messenger.Broadcast(MessengerEvents.ON_SELF_USE_PROPSKILL, player, foodID);
    }

    public void Reach(InteractiveObject? item)
    {
        if (!item.IsAlive() || !item.available || interactiveObjects.Contains(item))
            return;
        interactiveObjects.Insert(0, item);
        Announce();
    }

    public void Leave(InteractiveObject item)
    {
        bool wasFirst = InReach == item;
        if (interactiveObjects.Remove(item) && wasFirst)
            Announce();
    }

    /// <summary>Clears everything for the next life.</summary>
    public void Reset()
    {
        interactiveObjects.Clear();
        player.curPropFoodID = 0;
        player.lastGetRunePos = default;
    }

    /// <summary>Tells the HUD what the player on this machine can use.</summary>
    private void Announce()
    {
        if (player.isSelf)
            Messenger.Broadcast(MessengerEvents.ON_INTERACTIVE_OBJECT_UPDATED, InReach?.GetType().FullName ?? "");
    }
}
