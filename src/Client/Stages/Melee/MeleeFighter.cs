using Engine;

/// <summary>A fighter of the free-for-all, with the results of this round.</summary>
public sealed class MeleeFighter(Player player)
{
    // In simulated steps.
    private const int TimeToRise = 80;
    private const int LongestAbsence = 200;

    /// <summary>
    /// At the start of a round, for a person who is still loading the scene or reading the results. Robots rest as long.
    /// </summary>
    private const int TimeToArrive = 60;

    private string? robotName;
    private int fallenSteps;
    private int idleSteps = LongestAbsence - TimeToArrive;

    public Player Player => player;

    /// <summary>Whether a person plays this fighter over the relay.</summary>
    public bool HasPerson { get; private set; }

    public string Name => player.playerData.name ?? "";

    /// <summary>Gives the fighter the name of the person who plays it.</summary>
    /// <param name="person">Null for a robot. Robots, and people without a name, have the one that the scripts gave.</param>
    public void Introduce(string? person)
    {
        HasPerson = person != null;
        robotName ??= player.playerData.name;
        string? name = string.IsNullOrEmpty(person) ? robotName : TypedText.Of(person);
        player.playerData.name = name;
        // Scripts update the player by this record when his level rises.
        player.playerData.luaData?.Set("name", name);
    }

    /// <summary>The points for defeated opponents and for stars.</summary>
    public int Points { get; set; }

    public int Falls { get; private set; }

    /// <summary>The fighter who last struck this one down; null if it was no other fighter.</summary>
    public MeleeFighter? Victor { get; private set; }

    /// <summary>The part of the time on the ground that is over, up to 1.</summary>
    public float Rest => (float)fallenSteps / TimeToRise;

    /// <summary>Whether a person plays this fighter, or may do so at any time.</summary>
    public bool IsPerson => !player.playerData.isRobot;

    public bool WantsAgain => IsPerson && player.InputManager.IsBattleKeyDown(MeleeRoom.AgainKey);

    public void Fall(MeleeFighter? victor)
    {
        Victor = victor;
        Falls++;
        fallenSteps = 0;
    }

    /// <summary>Called in each step. Lets the fighter get up some time after it was struck down.</summary>
    public void Recover()
    {
        if (player.isDead && ++fallenSteps >= TimeToRise)
            player.RelivePlayer(force: false);
    }

    /// <summary>
    /// Called in each step. Lets the AI play a robot, or for a person who presses no keys for some time or has left.
    /// </summary>
    public void StandIn()
    {
        if (player.isDead)
            return;
        idleSteps = player.InputManager.IsAnyKeyDown ? 0 : idleSteps + 1;
        player.EnableAI(idleSteps >= LongestAbsence);
    }

    /// <summary>Resets the fighter for a new round.</summary>
    public void BeginAnew()
    {
        Points = Falls = 0;
        idleSteps = WantsAgain ? 0 : Math.Min(idleSteps, LongestAbsence - TimeToArrive);
        player.BeginLife();
        player.cooldown.ClearAllSkillCD();
        player.InputManager.ClearBattleKeys();
    }
}
