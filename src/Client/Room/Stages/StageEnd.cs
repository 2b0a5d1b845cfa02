using Engine;

/// <summary>What the buttons under a stage's result call: the stage of their scene, which need not say so itself.</summary>
public class StageEnd : Component
{
    private ScriptedStage? Stage => World.FindFirst<ScriptedStage>();

    public void Leave() => Stage?.Leave();

    public void PlayAgain() => Stage?.PlayAgain();

    public void PlayNext() => Stage?.PlayNext();
}
