using Engine;
using KvPackSystem;

/// <summary>Loads the game as far as its scripts, which go on from there.</summary>
public sealed class GameStart : Component
{
    protected override void OnStart() => ResourceManager.Instance.Initialize();
}
