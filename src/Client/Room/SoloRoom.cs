using Engine;
using KvPackSystem;
using Lua;

/// <summary>A room that one player has alone, without a server.</summary>
public abstract class SoloRoom : BaseRoom
{
    public virtual InputManager Inputs { get; } = new();

    public override int SelfPlayerID => 1;

    public override int GetRealPlayerCount() => 1;

    public override InputManager GetInputManager(int playerID) => Inputs;

    /// <summary>Our small scenes keep their objects where they are.</summary>
    protected override void OnStart() { }

    /// <summary>Begins the stage with a hero who can fight.</summary>
    /// <param name="script">Hands the tables over.</param>
    /// <param name="record">Where the script keeps the hero's record.</param>
    protected void Begin(Player hero, string script, string record)
    {
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        SetSelfPlayerID(SelfPlayerID);
        hero.Initialize(scripts.DoString<TableHandle>($"return {record}", script)!, null);
        AttackBoxPool.Instance.Init(World.Pools.Find(PoolKey.AttackBox)!);
        Stage.Begin(this);
    }
}
