using Engine;
using Lockstep;

public partial class Player
{
    private readonly PlayerRobot robot;

    /// <summary>The strategy level hasn't been changed since the player was set up.</summary>
    private bool takesLevelFromOptions;

    /// <summary>Null before the first set-up.</summary>
    [NotData]
    public RobotAI? robotAI { get; set; }

    /// <summary>
    /// Whether the AI plays the player, and this client's camera is valid. The simulation asks <see cref="IsAIOn"/>
    /// instead, which is the same on every client.
    /// </summary>
    [NotData]
    public bool aiEnabled
    {
        get => IsAIOn && GameMainCamera.Instance.isValid;
        set => IsAIOn = value;
    }

    /// <summary>Whether the computer plays this player. The same on every client.</summary>
    [NotData]
    public bool IsAIOn
    {
        get;
        set
        {
            SimulatedState.Touch("An AI");
            field = value;
        }
    }

    /// <summary>
    /// True for the player on this machine while no other client simulates the battle. Only then may its AI differ from
    /// that of other players.
    /// </summary>
    internal bool IsAloneHere => isSelf && LockstepManager.Instance is { isLocalPlaying: true };

    /// <summary>
    /// In a battle that only this client simulates, the level of the player on this machine comes from the options.
    /// </summary>
    public override int strategyLevel
    {
        get =>
            takesLevelFromOptions && IsAloneHere
                ? GameGlobalSettings.Instance?.playerAIOptions.selfPlayerStrategyLevel ?? base.strategyLevel
                : base.strategyLevel;
        set
        {
            base.strategyLevel = value;
            takesLevelFromOptions = false;
        }
    }

    public string? robotAIPreafab => playerData.aiPreafab;

    /// <summary>Hands the player over to its AI, or back.</summary>
    public void EnableAI(bool enabled) => robot.Enable(enabled);

    /// <summary>Loads the player's AI, but doesn't start it.</summary>
    /// <param name="aiResName">Empty for the usual one.</param>
    public void SetupRobotAI(string? aiResName, Action? cb) => robot.Setup(aiResName, cb);
}
