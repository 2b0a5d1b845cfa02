using Engine;
using Lockstep;

/// <summary>A shooting range. If the player presses no key, the archer demonstrates all shots in turn.</summary>
public class RangeRoom : SoloRoom
{
    private const int StepsBetweenShots = 34;

    /// <summary>The demonstration begins when the hint has faded.</summary>
    private const int StepsToRead = 340;
    private const int FullHP = 200;

    private SharedCause choice = null!;

    /// <summary>The names of the archer's states for the shots.</summary>
    public string[] shots = [];
    public Player? archer;

    /// <summary>The script that loads the tables, and defines the functions in "Range" that are called here.</summary>
    public string script = "";

    /// <summary>The chosen shot; the script begins with the first one.</summary>
    public string Shot { get; private set; } = "";

    private bool isShowing = true;
    private int steps = -StepsToRead;

    public override InputManager Inputs => archer!.InputManager;

    /// <summary>Chooses a shot, and gives the player control of the archer.</summary>
    public void Choose(string shot)
    {
        choice.Happen(Array.IndexOf(shots, shot));
        PlayerController.Instance?.OnSelfPlayerInitialize(archer, isInTutorial: false);
    }

    public override void OnFixedUpdate()
    {
        isShowing &= !Inputs.IsAnyKeyDown;
        if (isShowing && steps >= 0 && steps % StepsBetweenShots == 0)
            Show(shots[steps / StepsBetweenShots % shots.Length]);
        steps++;
        base.OnFixedUpdate();
        foreach (FightableCharacter fighter in GetFightableCharacters())
            Refresh(fighter);
    }

    protected override void OnStart()
    {
        choice = new(this, TakeChosen) { IsForOne = true };
        SonantBankLoader.LoadBanks();
        Begin(archer!, script, "Range.archer");
        Shot = shots[0];
        GetFightableCharacters().ForEach(static fighter => fighter.maxHP = fighter.curHP = FullHP);
    }

    private void TakeChosen(int shot)
    {
        isShowing = false;
        Take(shots[shot]);
    }

    private void Take(string shot)
    {
        Shot = shot;
        ScriptHelp.Tell("Range.choose", shot);
    }

    private void Show(string shot)
    {
        Take(shot);
        archer!.ChangeStateByName(shot);
    }

    /// <summary>Refills the fighter's HP, so that it never dies.</summary>
    private static void Refresh(FightableCharacter fighter)
    {
        if (fighter.curHP < fighter.maxHP / 2)
            fighter.curHP = fighter.maxHP;
    }
}
