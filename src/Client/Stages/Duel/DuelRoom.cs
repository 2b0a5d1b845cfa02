using Engine;
using KvPackSystem;
using Lua;

/// <summary>A practice fight: a defeated fighter gets up again.</summary>
public class DuelRoom : Room
{
    private const int StepsToRise = 50;
    private const int StepsToBreathe = 60;
    private const int SPForHit = 10;

    /// <summary>The script that sets the table "Duel" with the data of both fighters.</summary>
    public string script = "";

    public Player? player;
    public Player? partner;

    private int fallenSteps;
    private int restSteps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        bool isSomebodyDown = !player!.SceneObject.ActiveSelf || !partner!.SceneObject.ActiveSelf;
        restSteps = isSomebodyDown || IsLockingCharactersAI() ? StepsToBreathe : restSteps - 1;
        Spar.Think(partner!, player!, mayStrike: restSteps <= 0);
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
        Preload(() => Stage.Begin(this));
    }
}
