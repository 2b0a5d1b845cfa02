using Engine;
using KvPackSystem;

/// <summary>A hero against waves of monsters, which a script brings. The last one of each wave becomes furious.</summary>
public class SummonsRoom : Room
{
    private const int StepsToRise = 50;

    /// <summary>Fills the table "Summons" with the functions called below.</summary>
    public string script = "";
    public Player? hero;

    private int waves;
    private int fallenSteps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        fallenSteps = hero!.SceneObject.ActiveSelf ? 0 : fallenSteps + 1;
        if (fallenSteps >= StepsToRise)
            ReliveAllPlayers();
        List<FightableCharacter> left = GetFightableCharacters()
            .FindAll(static fighter => fighter is Monster { isDead: false });
        if (left.Count == 0)
            LuaManager.Instance!.CallFunction("Summons.SendWave", ++waves);
        else if (left.Count == 1)
            ((Monster)left[0]).EnableFuryMode(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        LuaManager.Launch().DoFile(script);
        SetSelfPlayerID(1);
        LuaManager.Instance!.CallFunction("Summons.Begin", hero!.SceneObject);
        hero.isFloatingCharInfoEnabled = true;
        Stage.Begin(this);
    }

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(Key.L) && !hero!.isDead)
            LuaManager.Instance!.CallFunction("Summons.CallHelper");
    }
}
