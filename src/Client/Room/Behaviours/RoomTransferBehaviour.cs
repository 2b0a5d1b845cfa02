/// <summary>Brings all players to where the platform at its object or below it leads.</summary>
public class RoomTransferBehaviour : RoomBehaviorRepeatable
{
    protected override void OnActivatedInternal()
    {
        if (SceneObject.GetComponentInChildren<TransferPlatform>() is { } platform)
            platform.OnActive(allTransfer: true, () => End());
        else
            LogMissing("platform");
    }
}
