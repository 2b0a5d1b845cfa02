namespace EventHandler;

/// <summary>Lets nobody in the battle think, or takes that back.</summary>
public class LockCharactersAction : FightAction
{
    public bool locked = true;

    protected override void Change()
    {
        if (locked)
            RoomStatic.LockAllCharactersAI();
        else
            RoomStatic.UnlockAllCharactersAI();
    }
}
