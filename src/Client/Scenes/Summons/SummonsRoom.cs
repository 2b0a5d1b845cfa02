using Engine;
using KvPackSystem;

/// <summary>A hero against waves of monsters. The last one of each wave becomes furious.</summary>
public class SummonsRoom : Room
{
    private const int StepsToRise = 50;
    private const int MostHelpers = 3;

    /// <summary>Fills the table "Summons" with the functions called below.</summary>
    public string script = "";
    public Player? hero;

    /// <summary>Lies over the button that calls helpers while nobody else would come.</summary>
    public Sprite? rest;

    private int fallenSteps;

    private bool CanCall => !hero!.isDead && hero.GetSubordinateCount() < MostHelpers;

    public void CallHelper()
    {
        if (CanCall)
            LuaManager.Instance!.CallFunction("Summons.CallHelper");
    }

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
        if (World.Input.IsPressed(Key.L))
            CallHelper();
        rest?.FillAmount = CanCall ? 0f : 1f;
    }
}
