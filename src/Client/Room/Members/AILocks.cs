/*
 * Counts nested locks and passes a change on to the roster's living characters only when the count
 * leaves zero or returns to it.
 */
using Engine;
using Lockstep;

/// <summary>Locks the AI of all characters until each <see cref="Lock"/> was undone.</summary>
public sealed class AILocks(RoomRoster roster)
{
    private int lockingTimes;

    public bool IsLocking => lockingTimes > 0;

    public void Lock()
    {
        SimulatedState.Touch("A lock");
        // After two Locks the first Unlock goes from 2 to 1 and changes nothing; the second
        // reaches 0 and releases.
        if (++lockingTimes == 1)
            Apply();
    }

    public void Unlock()
    {
        SimulatedState.Touch("A lock");
        if (!IsLocking)
            Log.Info("Mismatched call of DecreaseLockingTimes");
        else if (--lockingTimes == 0)
            Apply();
    }

    private void Apply()
    {
        foreach (Character character in roster.Characters.Values)
        {
            if (character.IsAlive())
                character.LockCharacterAI(IsLocking);
        }
    }
}
