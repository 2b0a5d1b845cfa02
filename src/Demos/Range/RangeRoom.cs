using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A shooting range. Until somebody plays, the archer shows all of her shots in turn.</summary>
public class RangeRoom : SoloRoom
{
    private const int StepsBetweenShots = 34;
    private const int FirstShot = 15;
    private const int FullHP = 200;

    /// <summary>Their names are those of the archer's states.</summary>
    public string[] shots = [];
    public Player? archer;

    /// <summary>Hands the tables over and fills the table "Range" with what is called below.</summary>
    public string script = "";

    /// <summary>What the archer has in her hand.</summary>
    public string Shot { get; private set; } = "";

    private bool isShowing = true;
    private int steps;

    public override InputManager Inputs => archer!.InputManager;

    /// <summary>Puts a shot into the archer's hand.</summary>
    public void Choose(string shot)
    {
        isShowing = false;
        Take(shot);
        PlayerController.Instance?.OnSelfPlayerInitialize(archer, isInTutorial: false);
    }

    public override void OnFixedUpdate()
    {
        isShowing &= !Inputs.GetBattleKeyStates().Contains(BattleKeyState.KeyDown);
        if (isShowing && steps % StepsBetweenShots == FirstShot)
            Show(shots[steps / StepsBetweenShots % shots.Length]);
        steps++;
        base.OnFixedUpdate();
        foreach (FightableCharacter fighter in GetFightableCharacters())
            Refresh(fighter);
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        Begin(archer!, script, "Range.archer");
        GetFightableCharacters().ForEach(static fighter => fighter.maxHP = fighter.curHP = FullHP);
    }

    private void Take(string shot)
    {
        Shot = shot;
        LuaManager.Instance!.CallFunction("Range.choose", shot);
    }

    private void Show(string shot)
    {
        Take(shot);
        archer!.ChangeStateByName(shot);
    }

    /// <summary>Fills up the fighter's HP: nobody dies here.</summary>
    private static void Refresh(FightableCharacter fighter)
    {
        if (fighter.curHP < fighter.maxHP / 2)
            fighter.curHP = fighter.maxHP;
    }
}
