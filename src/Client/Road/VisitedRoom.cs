using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>
/// A room to walk about in, without a battle. As in any other, time waits while the window is minimised or an error is
/// shown.
/// </summary>
public class VisitedRoom : SoloRoom
{
    /// <summary>The player on this machine; null if that is a simple figure.</summary>
    public Player? visitor;

    /// <summary>The script that the room's objects need.</summary>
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
