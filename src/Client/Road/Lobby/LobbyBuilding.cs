using Engine;

/// <summary>Tells the scripts of a building, so that they hang its name over it.</summary>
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
