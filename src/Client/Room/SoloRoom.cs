using Engine;
using KvPackSystem;
using Lua;

/// <summary>A room with a single player and without a server.</summary>
public abstract class SoloRoom : BaseRoom
{
    public virtual InputManager Inputs { get; } = new();

    public override int SelfPlayerID => 1;

    public override int GetRealPlayerCount() => 1;

    public override InputManager GetInputManager(int playerID) => Inputs;

    /// <summary>Leaves the scene's objects where they are, instead of moving them below the room.</summary>
    protected override void OnStart() { }

    /// <summary>Initialises the hero with the scripts' data and begins the stage.</summary>
    /// <param name="script">The script that loads the data tables.</param>
    /// <param name="record">The Lua expression that returns the hero's record.</param>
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
