using Engine;

/// <summary>Where the player's creatures stroll about. The camera is the player's hand's for as long as the place is shown.</summary>
public class CreatureMeadow : SoloRoom
{
    private Character[] creatures = [];

    public override bool IsBattle => false;

    public override IReadOnlyList<GameplayObject> Fighters => creatures;

    /// <summary>Begins the life on the meadow, once all creatures are there.</summary>
    public void Begin()
    {
        Stage.Begin(this);
        creatures = [.. Roster.Characters.Values];
    }

    protected override void OnEnabled() => InitSceneCamera();

    protected override void OnDisabled() => GameMainCamera.Instance.SetGameMainCamera(null);
}
