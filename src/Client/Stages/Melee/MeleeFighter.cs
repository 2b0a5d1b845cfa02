/// <summary>One of those who fight for themselves, and how they fare in this round.</summary>
public sealed class MeleeFighter(Player player)
{
    // In simulated steps.
    private const int TimeToRise = 80;
    private const int LongestAbsence = 200;

    private static readonly BattleKeyType[] keys =
    [
        BattleKeyType.Move,
        BattleKeyType.Attack,
        BattleKeyType.Skill,
        MeleeRoom.AgainKey,
    ];

    private int fallenSteps;
    private int idleSteps = LongestAbsence;

    public Player Player => player;

    /// <summary>Somebody plays it over the relay.</summary>
    public bool HasPerson { get; private set; }

    public string Name => player.playerData.name ?? "";

    /// <summary>Shows the name of whoever plays the fighter.</summary>
    /// <param name="person">Null for a robot. It has the name that the scripts gave it, as has a person without one.</param>
    public void Introduce(string? person)
    {
        HasPerson = person != null;
        player.playerData.name = string.IsNullOrEmpty(person) ? player.playerData.luaData?.GetString("name") : person;
    }

    /// <summary>For others whom this one has struck down, and for stars.</summary>
    public int Points { get; set; }

    public int Falls { get; private set; }

    /// <summary>Who struck it down last; null when nobody else did.</summary>
    public MeleeFighter? Victor { get; private set; }

    /// <summary>The part of the time on the ground that is over, up to 1.</summary>
    public float Rest => (float)fallenSteps / TimeToRise;

    private bool IsPerson => !player.playerData.isRobot;

    public bool WantsAgain => IsPerson && player.InputManager.IsBattleKeyDown(MeleeRoom.AgainKey);

    public void Fall(MeleeFighter? victor)
    {
        Victor = victor;
        Falls++;
        fallenSteps = 0;
    }

    /// <summary>Gets up again after some time.</summary>
    public void Recover()
    {
        if (player.isDead && ++fallenSteps >= TimeToRise)
            player.RelivePlayer(force: false);
    }

    /// <summary>A robot plays for a person who does nothing, and so for one who isn't there.</summary>
    public void StandIn()
    {
        if (!IsPerson || player.isDead)
            return;
        bool isPlaying = Array.Exists(keys, player.InputManager.IsBattleKeyDown);
        idleSteps = isPlaying ? 0 : idleSteps + 1;
        player.EnableAI(idleSteps >= LongestAbsence);
    }

    /// <summary>Begins a round as a new life.</summary>
    public void BeginAnew()
    {
        Points = Falls = 0;
        player.BeginLife();
        player.cooldown.ClearAllSkillCD();
        player.InputManager.ClearBattleKeys();
    }
}
