using Engine;
using Lockstep;

/// <summary>The button for the item that the player carries, such as a potion. Without an item it is hidden.</summary>
public class CarriedItem : Component
{
    public Key key = Key.Q;
    public Button? button;

    /// <summary>Shows the picture that is named like the item's template.</summary>
    public Sprite? icon;

    protected override void OnStart() => button!.Clicked = Use;

    protected override void OnFrame()
    {
        FoodData? item = FindItem();
        button!.SceneObject.SetActive(item != null);
        if (item == null)
            return;
        icon?.SpriteName = item.prefab;
        if (World.Input.IsPressed(key) && World.Ui.LeavesKeysTo(SceneObject))
            Use();
    }

    private static FoodData? FindItem() =>
        RoomStatic.GetSelfPlayer() is { isDead: false, curPropFoodID: not 0 and var item }
            ? FoodDataManager.GetFoodData(item)
            : null;

    private static void Use() => RoomStatic.GetSelfPlayer()?.InputManager.TapBattleKey(BattleKeyType.PropSkill);
}
