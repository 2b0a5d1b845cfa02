using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A room to walk about in, without a battle.</summary>
public class VisitedRoom : SoloRoom
{
    /// <summary>The player on this machine.</summary>
    public Player? visitor;

    /// <summary>The script that supplies what the room's objects say.</summary>
    public string script = "";

    public override int SelfPlayerID => visitor.OrNone()?.playerID ?? 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        RoomClock.End(); // There is no battle here.
        AddCharacter(visitor);
        LuaManager.Launch().DoFile(script);
    }
}
