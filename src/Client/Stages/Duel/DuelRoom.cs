using Engine;
using KvPackSystem;
using Lua;

/// <summary>A small fight against a partner who doesn't mind. Whoever falls gets up again.</summary>
public class DuelRoom : Room
{
    private const int StepsToRise = 50;
    private const int SPForHit = 10;

    /// <summary>Leaves the records of both in the table "Duel".</summary>
    public string script = "";

    public Player? player;
    public Player? partner;

    private int fallenSteps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        Spar.Think(partner!, player!);
        bool isSomebodyDown = !player!.SceneObject.ActiveSelf || !partner!.SceneObject.ActiveSelf;
        fallenSteps = isSomebodyDown ? fallenSteps + 1 : 0;
        if (fallenSteps >= StepsToRise)
            ReliveAllPlayers();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        TableHandle records = scripts.DoString<TableHandle>("return Duel", script)!;
        SetSelfPlayerID(1);
        player!.Initialize((TableHandle)records["player"]!, null);
        partner!.Initialize((TableHandle)records["partner"]!, null);
        player.isFloatingCharInfoEnabled = partner.isFloatingCharInfoEnabled = true;
        player.onAttacking += _ => player.ChangeSP(SPForHit, ChangeStatus.RecSPOnDam);
        Stage.Begin(this);
    }
}
