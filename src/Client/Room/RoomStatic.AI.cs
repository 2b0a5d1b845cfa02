/*
 * Counts lock requests per lockstep room, so that only the first lock and the last matching unlock
 * reach its characters.
 */
using Lockstep;

public static partial class RoomStatic
{
    private static ISimulatedRoom? lockedRoom;
    private static int lockCount;

    /// <summary>Nobody in the room thinks until everyone who asked for it has called <see cref="UnlockAllCharactersAI"/>.</summary>
    public static void LockAllCharactersAI()
    {
        // A count left from another room is dropped, or the first lock here might not reach
        // anyone.
        if (lockedRoom != LockstepManager.Room)
            lockCount = 0;
        lockedRoom = LockstepManager.Room;
        if (++lockCount == 1)
            LockFighters(true);
    }

    public static void UnlockAllCharactersAI()
    {
        // Surplus unlocks, and those for an earlier room, change nothing.
        if (lockedRoom == LockstepManager.Room && lockCount > 0 && --lockCount == 0)
            LockFighters(false);
    }

    private static void LockFighters(bool isLocked)
    {
        foreach (GameplayObject fighter in lockedRoom?.Fighters ?? [])
            (fighter as Character)?.LockCharacterAI(isLocked);
    }
}
