/// <summary>How grass hides a player, and whom the player sees.</summary>
public sealed class PlayerCloak(Player player)
{
    /// <summary>All that it stands in.</summary>
    public List<CloakGrass> Grasses { get; } = [];

    /// <summary>The players in its sight, by their numbers. One may be there several times.</summary>
    public List<int> Seen { get; } = [];

    public EyeSight? EyeSight { get; private set; }

    public void Fade(float targetAlpha) { }

    public void Enter(CloakGrass grass) { }

    public void Exit(CloakGrass grass) { }

    /// <summary>Each one calls back to <see cref="Exit"/>.</summary>
    public void LeaveAllGrass()
    {
        foreach (CloakGrass grass in Grasses.ToArray())
            grass.RemovePlayerFromGrass(player);
    }

    public List<string> GetGrassNames(bool withOpponent)
    {
        List<string> names = [.. Grasses.Select(static grass => grass.SceneObject.Name)];
        if (withOpponent && player.lockedOpponent is Player opponent)
            names.AddRange(opponent.GetCurCloakGrass(needOppoGrass: false));
        return names;
    }

    public void BeFound() { }

    public void BeLost() { }

    public void AddEyesight() { }
}
