/// <summary>Moves all players to the destination of the platform on its object or below it.</summary>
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
