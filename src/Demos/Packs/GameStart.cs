using Engine;
using KvPackSystem;

/// <summary>Runs the game's start-up as far as the scripts, with the flag for a test scene.</summary>
public sealed class GameStart : Component
{
    protected override void OnStart()
    {
        Korvane.GameManager.Instance!.mainSettings.testScene = true;
        ResourceManager.Instance.Initialize();
    }
}
