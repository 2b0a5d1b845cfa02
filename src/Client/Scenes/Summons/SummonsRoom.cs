using Engine;
using KvPackSystem;

/// <summary>A hero against waves of monsters. The last one of each wave becomes furious.</summary>
public class SummonsRoom : Room
{
    private const int StepsToRise = 50;

    /// <summary>Fills the table "Summons" with the functions called below.</summary>
    public string script = "";
    public Player? hero;

    private int fallenSteps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        fallenSteps = hero!.SceneObject.ActiveSelf ? 0 : fallenSteps + 1;
        if (fallenSteps >= StepsToRise)
            ReliveAllPlayers();
        List<FightableCharacter> left = GetFightableCharacters()
            .FindAll(static fighter => fighter is Monster { isDead: false });
        if (left is [Monster { spawner.deathCount: > 0 } last])
            last.EnableFuryMode(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        LuaManager.Launch().DoFile(script);
        SetSelfPlayerID(1);
        LuaManager.Instance!.CallFunction("Summons.Begin", hero!.SceneObject);
        hero.isFloatingCharInfoEnabled = true;
    }

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(Key.L) && !hero!.isDead)
            LuaManager.Instance!.CallFunction("Summons.CallHelper");
    }
}
