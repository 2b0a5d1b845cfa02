using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A room to walk about in, without a battle.</summary>
public class VisitedRoom : Component, ISimulatedRoom
{
    private Player[] players = [];

    /// <summary>The one on this machine.</summary>
    public Player? visitor;

    /// <summary>Hands over what the room's objects have to say.</summary>
    public string script = "";

    public int SelfPlayerID => visitor.OrNone()?.playerID ?? 0;

    public IReadOnlyList<GameplayObject> Fighters => players;

    public int GetRealPlayerCount() => 1;

    public InputManager? GetInputManager(int playerID) => null;

    public void OnFixedUpdate() { }

    protected override void OnCreated()
    {
        if (visitor.IsAlive())
            players = [visitor];
        LockstepManager.Room = this;
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>(LuaManager.Name);
        scripts.InitStart();
        scripts.DoFile(script);
    }
}
