using System.Collections;
using Engine;
using Korvane;
using KvPackSystem;

/// <summary>Runs the game's start-up up to the scripts, as for a test scene, and opens the <see cref="PackDesk"/>.</summary>
public sealed class GameStart : Component
{
    protected override void OnStart()
    {
        GameManager.Instance!.mainSettings.testScene = true;
        ResourceManager.Instance.Initialize();
        StartRoutine(OpenDesk());
    }

    private static IEnumerator OpenDesk()
    {
        yield return Wait.Until(static () => GameManager.Instance is { IsStarted: true });
        ResourceManager.Instance.LoadUI(nameof(PackDesk), callback: null);
    }
}
