using Engine;
using Lockstep;

/// <summary>A hero and a troll fight without end, for trying out status effects on the hero.</summary>
public class BuffRoom : SoloRoom
{
    private const int StepsBetweenBlows = 40;

    private SharedCause gift = null!;

    /// <summary>Those of all buttons, in the same order for a replay.</summary>
    private string[] effects = [];

    public Player? hero;
    public FightableCharacter? troll;

    /// <summary>The script that loads the tables, and sets the hero's data as "Buffs.hero".</summary>
    public string script = "";

    private int steps;

    /// <summary>Gives the hero an effect at level 1 in the next step.</summary>
    public void Want(string effect) => gift.Happen(Array.IndexOf(effects, effect));

    public override void OnFixedUpdate()
    {
        switch (++steps % StepsBetweenBlows)
        {
            case 0:
                troll!.ChangeStateByName("Attack");
                break;
            case StepsBetweenBlows / 2 when !hero!.IsBlocked():
                hero.ChangeStateByName("Attack01");
                break;
        }
        base.OnFixedUpdate();
        Refresh(hero!);
        Refresh(troll!);
    }

    protected override void OnStart()
    {
        effects = [.. World.FindAll<BuffButton>(includeInactive: true).Select(static button => button.effect)];
        gift = new(this, Give) { IsForOne = true };
        Begin(hero!, script, "Buffs.hero");
        troll!.maxHP = troll.curHP = 3000;
    }

    private void Give(int effect) =>
        hero!.AddBuff(effects[effect], 1, BuffType.None, troll!.SceneObject, null, loosely: false);

    /// <summary>Refills the fighter's HP, so that it never dies.</summary>
    private static void Refresh(FightableCharacter fighter)
    {
        if (fighter.curHP < fighter.maxHP / 10)
            fighter.curHP = fighter.maxHP;
    }
}
