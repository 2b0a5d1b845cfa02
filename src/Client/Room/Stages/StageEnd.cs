using Engine;

/// <summary>
/// Handles the buttons below a stage's result, by calling the <see cref="ScriptedStage"/> of the scene.
/// </summary>
public class StageEnd : Component
{
    private ScriptedStage? Stage => World.FindFirst<ScriptedStage>();

    public void Leave() => Stage?.Leave();

    public void PlayAgain() => Stage?.PlayAgain();

    public void PlayNext() => Stage?.PlayNext();
}
