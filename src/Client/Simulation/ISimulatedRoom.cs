/// <summary>
/// The battle simulated by <see cref="Lockstep.LockstepManager"/>. All lists are in an order that is the same on every
/// client.
/// </summary>
public interface ISimulatedRoom
{
    /// <summary>
    /// False for rooms without a fight. Ending their stage doesn't reset the random seed prepared for the next battle.
    /// </summary>
    bool IsBattle => true;

    /// <summary>The player on this machine.</summary>
    int SelfPlayerID { get; }

    /// <summary>With at most one real player, the battle needs no relay.</summary>
    int GetRealPlayerCount();

    /// <summary>Null if the player isn't in this room.</summary>
    InputManager? GetInputManager(int playerID);

    /// <summary>Called when the loop starts a stage, or continues one after a reconnection.</summary>
    void OnStageStarted() { }

    /// <summary>The room's own part of a step, before the characters are updated.</summary>
    void OnFixedUpdate();

    IReadOnlyList<GameplayObject> Fighters { get; }

    /// <summary>Updated after collisions.</summary>
    IReadOnlyList<GameplayObject> Foods => [];

    /// <summary>Items that can be picked up. Updated after the foods.</summary>
    IReadOnlyList<GameplayObject> DropItems => [];

    /// <summary>Updated in the room's own part of a step.</summary>
    IReadOnlyList<GameplayObject> Projectiles => [];
}
