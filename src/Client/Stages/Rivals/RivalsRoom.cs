using KvPackSystem;

/// <summary>A glade with robots only. Defeated ones get up again, and new monsters replace the fallen.</summary>
public class RivalsRoom : Room
{
    private const int StepsToRise = 80;
    private const int StepsBetweenMonsters = 30;

    private int[] fallenSteps = [];

    /// <summary>The script that defines the table "Rivals", whose functions this class calls.</summary>
    public string script = "";
    public Player[] robots = [];
    public int monsters = 10;

    /// <summary>Always 0, since no player takes part.</summary>
    public override int SelfPlayerID => 0;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        for (int i = 0; i < robots.Length; i++)
        {
            fallenSteps[i] = robots[i].SceneObject.ActiveSelf ? 0 : fallenSteps[i] + 1;
            if (fallenSteps[i] >= StepsToRise)
                RelivePlayer(robots[i].playerID);
        }
        bool isRoom = GetFightableCharacters().Count < robots.Length + monsters;
        if (isRoom && RoomStatic.frameID % StepsBetweenMonsters == 0)
            ScriptHelp.Tell("Rivals.SendMonster");
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        fallenSteps = new int[robots.Length];
        for (int i = 0; i < robots.Length; i++)
        {
            ScriptHelp.Tell("Rivals.Join", robots[i], i + 1);
            robots[i].isFloatingCharInfoEnabled = true;
        }
        Preload(() => Stage.Begin(this));
    }
}
