using Engine;
using Lockstep;

public partial class Player
{
    private readonly PlayerRobot robot;

    /// <summary>Nobody has chosen another strategy level since the player was set up.</summary>
    private bool takesLevelFromOptions;

    /// <summary>Null before the first set-up.</summary>
    [NotData]
    public RobotAI? robotAI { get; set; }

    /// <summary>The AI plays it. Not while this client's camera is elsewhere: the simulation asks <see cref="IsAIOn"/>.</summary>
    [NotData]
    public bool aiEnabled
    {
        get => IsAIOn && GameMainCamera.Instance.isValid;
        set => IsAIOn = value;
    }

    /// <summary>Whether the computer plays this player. The same on every client.</summary>
    [NotData]
    public bool IsAIOn { get; set; }

    /// <summary>
    /// The player on this machine, while no other client simulates the battle: only then may it fight in another way than
    /// the others.
    /// </summary>
    internal bool IsAloneHere => isSelf && LockstepManager.Instance is { isLocalPlaying: true };

    /// <summary>Alone, the player on this machine fights as cleverly as the options say.</summary>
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

    /// <summary>Gives the player its AI, which doesn't start yet.</summary>
    /// <param name="aiResName">Empty for the usual one.</param>
    public void SetupRobotAI(string? aiResName, Action? cb) => robot.Setup(aiResName, cb);
}
