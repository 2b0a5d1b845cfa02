// Hiding in tall grass, and which players see each other.
public partial class Player
{
    private readonly PlayerCloak cloak;

    public EyeSight? eyeSight => cloak.EyeSight;

    /// <inheritdoc cref="PlayerCloak.IsGone"/>
    internal bool IsGone => cloak.IsGone;

    /// <summary>Fades the player to an alpha. 1 shows it again, unless an invisibility buff runs.</summary>
    public void StartCloak(float targetAlpha) => cloak.Fade(targetAlpha);

    internal void BecomeInvisible() => cloak.BecomeInvisible();

    internal void EndInvisibility() => cloak.EndInvisibility();

    public override void OnEnterGrass(CloakGrass grass)
    {
        base.OnEnterGrass(grass);
        cloak.Enter(grass);
    }

    public override void OnPlayExitGrass(CloakGrass grass)
    {
        base.OnPlayExitGrass(grass);
        cloak.Exit(grass);
    }

    public override bool IsInCloakGrass() => cloak.Grasses.Count > 0;

    public override int GetInGrassCount() => cloak.Grasses.Count;

    public override bool IsOtherInMyGrass(int id) => cloak.Grasses.Exists(grass => grass.IsPlayerInThere(id));

    /// <summary>The names of the grass that it stands in.</summary>
    /// <param name="needOppoGrass">With that of its locked opponent.</param>
    public List<string> GetCurCloakGrass(bool needOppoGrass) => cloak.GetGrassNames(needOppoGrass);

    /// <summary>Called when the side of the player on this machine begins to see this player.</summary>
    public void OnCloakBeFound() => cloak.BeFound();

    /// <summary>Called when the side of the player on this machine no longer sees this player.</summary>
    public void OnReCloak() => cloak.BeLost();

    public void AddEyesight() => cloak.AddEyesight();

    public void OtherPlayerInEyeSight(int id) => cloak.Seen.Add(id);

    public void OtherPlayerOutOfEyeSight(int id) => cloak.Seen.Remove(id);

    public bool IsOtherInEyesight(int id) => cloak.Seen.Contains(id);
}
