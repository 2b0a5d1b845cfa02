using Engine;

/// <summary>Where the player's creatures stroll about. The camera is the player's hand's for as long as the place is shown.</summary>
public class CreatureMeadow : SoloRoom
{
    private Character[] creatures = [];

    public override IReadOnlyList<GameplayObject> Fighters => creatures;

    /// <summary>All creatures are there.</summary>
    public void Begin()
    {
        Stage.Begin(this);
        creatures = [.. Roster.Characters.Values];
    }

    protected override void OnEnabled() => TakeCamera(true);

    protected override void OnDisabled() => TakeCamera(false);

    private void TakeCamera(bool takes)
    {
        if (takes)
            InitSceneCamera();
        else
            GameMainCamera.Instance.SetGameMainCamera(null);
    }
}
