using Engine;
using KvPackSystem;

/// <summary>A hero stands and takes blows from a troll. What helps and what harms can be tried out on it.</summary>
public class BuffRoom : SoloRoom
{
    private const int StepsBetweenBlows = 40;
    private const int Blow = 90;

    /// <summary>Effects that a step will add.</summary>
    private readonly Queue<string> wanted = [];

    public FightableCharacter? hero;
    public FightableCharacter? troll;

    /// <summary>Hands the tables over.</summary>
    public string script = "";

    private int steps;

    /// <summary>Gives the hero an effect at level 1 in the next step.</summary>
    public void Want(string effect) => wanted.Enqueue(effect);

    public override void OnFixedUpdate()
    {
        while (wanted.TryDequeue(out string? effect))
            hero!.AddBuff(effect, 1, BuffType.None, troll!.SceneObject, null, loosely: false);
        if (++steps % StepsBetweenBlows == 0)
            Strike(troll!, hero!);
        Refresh(hero!);
        Refresh(troll!);
    }

    protected override void OnStart()
    {
        LuaManager.Launch().DoFile(script);
        (hero!.maxHP, troll!.maxHP) = (2000, 3000);
        (hero.curHP, troll.curHP) = (hero.maxHP, troll.maxHP);
        Stage.Begin(this);
    }

    private static void Strike(FightableCharacter attacker, FightableCharacter target)
    {
        if (attacker.isDead || target.isDead)
            return;
        attacker.ChangeStateByName("Attack");
        int left = target.CorrectDamage(Blow, out _);
        int lost = -target.ChangeHPDefensively(
            -left,
            attacker,
            ChangeStatus.None,
            null,
            ignoreDeadState: true,
            minHP: 0
        );
        attacker.OnAttacking(target, "Attack", AttackType.PhysicalAttack, AttackSkillType.MeleeSkill, Blow, lost, 0);
        target.OnAttacked(attacker, "Attack", AttackType.PhysicalAttack, AttackSkillType.MeleeSkill, Blow, lost, 0);
    }

    /// <summary>Nobody stays dead here.</summary>
    private static void Refresh(FightableCharacter fighter)
    {
        if (!fighter.isDead)
            return;
        fighter.RemoveAllStatusEffects();
        fighter.isDead = false;
        fighter.curHP = fighter.maxHP;
    }
}
