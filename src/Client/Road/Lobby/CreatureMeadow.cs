using Engine;
using Lockstep;

/// <summary>A place where the player's creatures walk about, and the player moves the camera.</summary>
public class CreatureMeadow : SoloRoom
{
    private Character[] creatures = [];

    public override bool IsBattle => false;

    public override IReadOnlyList<GameplayObject> Fighters => creatures;

    /// <summary>Starts the simulation, once all creatures are there.</summary>
    public void Begin()
    {
        Stage.Begin(this);
        RoomClock.End(); // There is no battle here, and the lobby's timers run on while nobody looks at the meadow.
        creatures = [.. Roster.Characters.Values];
    }

    protected override void OnEnabled() => InitSceneCamera();

    protected override void OnDisabled() => GameMainCamera.Instance.SetGameMainCamera(null);
}
