using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A room to walk about in, without a battle.</summary>
public class VisitedRoom : SoloRoom
{
    private Player[] players = [];

    /// <summary>The one on this machine.</summary>
    public Player? visitor;

    /// <summary>Hands over what the room's objects have to say.</summary>
    public string script = "";

    public override int SelfPlayerID => visitor.OrNone()?.playerID ?? 0;

    public override IReadOnlyList<GameplayObject> Fighters => players;

    protected override void OnCreated()
    {
        if (visitor.IsAlive())
            players = [visitor];
        LockstepManager.Room = this;
        LuaManager.Launch().DoFile(script);
    }
}
