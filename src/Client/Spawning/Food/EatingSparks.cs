using Engine;

/// <summary>Lets everybody see who gets food.</summary>
public class EatingSparks : Component
{
    /// <summary>The effect that shows on a player who eats.</summary>
    public BaseFX fx = new();

    protected override void OnCreated() => this.Listen<int, int, int>(MessengerEvents.ON_CREATURE_EAT_FOOD, Show);

    private void Show(int playerID, int networkID, int foodID)
    {
        if (RoomStatic.GetPlayer(playerID) is { } player)
            fx.PlayOnce(player.SceneObject);
    }
}
