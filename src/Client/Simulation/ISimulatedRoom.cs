/// <summary>
/// The battle that <see cref="Lockstep.LockstepManager"/> runs. All lists are in an order that is the same on every
/// client.
/// </summary>
public interface ISimulatedRoom
{
    /// <summary>False for a place to look at: its end takes nothing from what scripts have prepared for the next battle.</summary>
    bool IsBattle => true;

    /// <summary>The player on this machine.</summary>
    int SelfPlayerID { get; }

    /// <summary>With one or none the battle needs no relay.</summary>
    int GetRealPlayerCount();

    /// <summary>Null for a player who isn't here.</summary>
    InputManager? GetInputManager(int playerID);

    /// <summary>The loop plays a stage from now on, or goes on with it.</summary>
    void OnStageStarted() { }

    /// <summary>The room's own part of a step, before anybody in it moves.</summary>
    void OnFixedUpdate();

    IReadOnlyList<GameplayObject> Fighters { get; }

    /// <summary>They move after all contacts are known.</summary>
    IReadOnlyList<GameplayObject> Foods => [];

    /// <summary>What has fallen and can be picked up; it moves after the foods.</summary>
    IReadOnlyList<GameplayObject> DropItems => [];

    /// <summary>They move in the room's own part of a step.</summary>
    IReadOnlyList<GameplayObject> Projectiles => [];
}
