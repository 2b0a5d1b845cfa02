namespace EventHandler;

/// <summary>Lets nobody in the battle think, or takes that back.</summary>
public class LockCharactersAction : BaseAction
{
    public bool locked = true;

    public override void Execute(EventHandlerHandler handler) =>
        this.InNextStep(locked ? RoomStatic.LockAllCharactersAI : RoomStatic.UnlockAllCharactersAI);
}
