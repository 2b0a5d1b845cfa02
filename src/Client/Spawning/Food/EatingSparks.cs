using Engine;

/// <summary>Shows an effect on each player who gets food.</summary>
public class EatingSparks : Component
{
    /// <summary>The effect on the player.</summary>
    public BaseFX fx = new();

    protected override void OnCreated() => this.Listen<int, int, int>(MessengerEvents.ON_CREATURE_EAT_FOOD, Show);

    private void Show(int playerID, int networkID, int foodID)
    {
        if (RoomStatic.GetPlayer(playerID) is { } player)
            fx.PlayOnce(player.SceneObject);
    }
}
