using Engine;
using KvPackSystem;

/// <summary>Loads the game as far as its scripts, which then know that they are in a test.</summary>
public sealed class GameStart : Component
{
    protected override void OnStart()
    {
        Korvane.GameManager.Instance!.mainSettings.testScene = true;
        ResourceManager.Instance.Initialize();
    }
}
