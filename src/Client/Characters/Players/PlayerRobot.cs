using Engine;
using KvPackSystem;

/// <summary>Gives a player an AI, and switches it on and off.</summary>
public sealed class PlayerRobot(Player player)
{
    private const string UsualAI = "RobotAI";

    /// <summary>The AI that the player has from here.</summary>
    private string? present;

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

    /// <param name="resourceName">Empty for the default AI, which is also used if the resource is missing.</param>
    /// <param name="completed">Is called after the merge, unless there is no AI at all.</param>
    public void Setup(string? resourceName, Action? completed)
    {
        player.robotAI = player.SceneObject.GetOrAddComponent<RobotAI>();
        Add(Load(resourceName) ?? Load(UsualAI), completed);
    }

    private static SceneObject? Load(string? name) => SimulationLoading.Load(name, ResourceType.RobotAI);

    /// <summary>
    /// Adds the AI for all lives, so that a pooled player that is prepared before a battle keeps it. It replaces the former
    /// one, since a later life may need another.
    /// </summary>
    private void Add(SceneObject? template, Action? completed)
    {
        if (template == null)
            return;
        if (player.GetComponent<VantrelManager>() is not { } manager)
        {
            Log.Warning($"{typeof(VantrelManager)} is needed for the AI of [{player.SceneObject.Name}]");
            return;
        }
        bool isNew = !manager.ContainsCooperatedAi(template.Name);
        manager.AddCooperatedAi(template, randomState: false, priority: 0, completed, forAllLives: true);
        if (isNew && manager.ContainsCooperatedAi(template.Name))
        {
            if (present != null)
                manager.RemoveCooperatedAi(present);
            present = template.Name;
        }
        manager.GoRefresh();
    }
}
