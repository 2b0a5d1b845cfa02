using Engine;

/// <summary>Calls a listener when its conditions are fulfilled.</summary>
public class RoomMonsterAndFoodLoaded : RoomBehavior
{
    public System.Action? onCompleted;

    protected override void OnActivatedInternal()
    {
        Guard.Tell(onCompleted);
        End();
    }
}
