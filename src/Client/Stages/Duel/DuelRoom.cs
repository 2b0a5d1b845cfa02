using Engine;
using KvPackSystem;
using Lua;

/// <summary>A practice fight: a defeated fighter gets up again.</summary>
public class DuelRoom : Room
{
    private const int StepsToRise = 50;
    private const int StepsToBreathe = 60;
    private const int SPForHit = 10;

    /// <summary>The partner leaves in peace who has pressed no key for so many steps, or none at all yet.</summary>
    private const int StepsToRead = 100;

    /// <summary>How near the player has to come to see who hides in tall grass.</summary>
    private const float Sight = 4f;

    /// <summary>The script that sets the table "Duel" with the data of both fighters.</summary>
    public string script = "";

    /// <summary>Where the player's hero begins.</summary>
    public Transform? start;
    public Player? partner;

    private Player player = null!;
    private int fallenSteps;
    private int idleSteps = StepsToRead;
    private int restSteps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        bool isSomebodyDown = !player.SceneObject.ActiveSelf || !partner!.SceneObject.ActiveSelf;
        idleSteps = player.InputManager.IsAnyKeyDown ? 0 : idleSteps + 1;
        bool mustWait = isSomebodyDown || IsLockingCharactersAI() || idleSteps > StepsToRead;
        restSteps = mustWait ? StepsToBreathe : restSteps - 1;
        Spar.Think(partner!, player, mayStrike: restSteps <= 0);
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
        player = Enter((TableHandle)records["player"]!);
        partner!.Initialize((TableHandle)records["partner"]!, null);
        player.isFloatingCharInfoEnabled = partner.isFloatingCharInfoEnabled = true;
        player.onAttacking += _ => player.ChangeSP(SPForHit, ChangeStatus.RecSPOnDam);
        Preload(() => Stage.Begin(this));
    }

    private Player Enter(TableHandle record)
    {
        SceneObject hero = SimulationLoading.Load($"Fighters/{record["hero"]}", ResourceType.Character)!.Copy(start);
        Player entered = hero.GetComponent<Player>()!;
        entered.Initialize(record, null);
        entered.playerData.eyeSightDis = Sight;
        return entered;
    }
}
