using Engine;

namespace Tarvex;

/// <summary>Starts the game from its first scene.</summary>
public class Main : Component
{
    public MainSettings mainSettings = new();

    protected override void OnStart() => AppFacade.Instance.StartUp();
}
