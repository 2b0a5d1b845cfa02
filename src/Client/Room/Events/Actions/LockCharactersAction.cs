namespace EventHandler;

/// <summary>Locks or unlocks the AI of all characters.</summary>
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
