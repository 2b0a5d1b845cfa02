using Engine;

/// <summary>Gives a player an AI, and switches it on and off.</summary>
public sealed class PlayerRobot(Player player)
{
    public void Enable(bool enabled)
    {
        if (enabled == player.IsAIOn)
            return;
        player.IsAIOn = enabled;
        if (enabled)
        {
            player.robotAI.OrNone()?.StartRobotAI();
            return;
        }
        player.robotAI.OrNone()?.Clear();
        player.fsm?.InitStated = false;
        player.fsm?.ChangeInitState();
    }

    public void Setup(string? resourceName, Action? completed) { }
}
