using Engine;

/// <summary>Tells whoever waits for it that its conditions hold.</summary>
public class RoomMonsterAndFoodLoaded : RoomBehavior
{
    public System.Action? onCompleted;

    protected override void OnActivatedInternal()
    {
        Guard.Tell(onCompleted);
        End();
    }
}
