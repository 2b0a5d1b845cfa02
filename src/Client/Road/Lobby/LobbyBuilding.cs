using Engine;

/// <summary>Announces a building to the scripts, which show its name above it.</summary>
public class LobbyBuilding : Component
{
    [Unread]
    public string buildingName = "";
    public string buildingNameLocalizeKey = "";

    protected override void OnCreated() =>
        Messenger.Broadcast(
            MessengerEvents.ON_ADD_BUILDING_FLOATIX,
            SceneObject,
            Transform.Find("FloatixPivot") ?? Transform
        );
}
