using Engine;
using KvPackSystem;

/// <summary>A shooting range. Until somebody asks for a shot, the archer shows all of hers in turn.</summary>
public class RangeRoom : SoloRoom
{
    private const int StepsBetweenShots = 34;
    private const int FullHP = 200;

    /// <summary>Their names are those of the archer's states.</summary>
    public string[] shots = [];
    public FightableCharacter? archer;

    /// <summary>Hands the tables over.</summary>
    public string script = "";

    private string wanted = "";
    private bool isShowing = true;
    private int steps;

    /// <summary>Shoots in the next step.</summary>
    public void Want(string shot)
    {
        wanted = shot;
        isShowing = false;
    }

    public override void OnFixedUpdate()
    {
        // The first step only lets everybody stand there.
        if (isShowing && steps % StepsBetweenShots == 1)
            wanted = shots[steps / StepsBetweenShots % shots.Length];
        steps++;
        if (wanted != "")
            archer!.ChangeStateByName(wanted);
        wanted = "";
        base.OnFixedUpdate();
        foreach (FightableCharacter fighter in GetFightableCharacters())
            Refresh(fighter);
    }

    protected override void OnStart()
    {
        SoundManager.LoadSounds(World);
        LuaManager.Launch().DoFile(script);
        AttackBoxPool.Instance.Init(World.Pools.Find(PoolKey.AttackBox)!);
        Stage.Begin(this);
        GetFightableCharacters().ForEach(static fighter => fighter.maxHP = fighter.curHP = FullHP);
    }

    /// <summary>Nobody stays dead here.</summary>
    private static void Refresh(FightableCharacter fighter)
    {
        if (!fighter.isDead)
            return;
        fighter.isDead = false;
        fighter.curHP = fighter.maxHP;
    }
}
