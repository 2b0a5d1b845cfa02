/*
 * Drives a staged fight from a step counter alone, without random numbers, so blows, effects and
 * words come in the same order in each run. OnStart loads the hero's data from the script, places
 * the crowd around the hero and begins the stage. Each fixed step then picks one figure, hurts it,
 * and at set intervals hurts or heals the hero, adds an effect or lets the figure speak. Hurt
 * refills HP in time, so the fight doesn't run out of fighters.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

/// <summary>A hero in a dense crowd, to check that the display stays readable when much happens at once.</summary>
public class CrowdRoom : Room
{
    private const int StepsBetweenWords = 8;
    private const int StepsBetweenEffects = 12;

    /// <summary>
    /// Repeated entries set the mix: with one entry per step, three of six blows are plain.
    /// </summary>
    private static readonly ChangeStatus[] kinds =
    [
        ChangeStatus.None,
        ChangeStatus.None,
        ChangeStatus.Crit,
        ChangeStatus.None,
        ChangeStatus.BackAttack,
        ChangeStatus.BreakAttack,
    ];

    private static readonly string[] effects = ["Burn", "Shield", "Haste", "Slow", "Regen", "Rage"];

    private readonly List<FightableCharacter> crowd = [];

    /// <summary>The script that sets the table "Duel" with the hero's data.</summary>
    public string script = "";
    public Player? hero;
    public SceneObject[] figures = [];
    public int count = 39;

    /// <summary>The distance between neighbours, in metres.</summary>
    public float distance = 2.1f;

    private int steps;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        steps++;
        // Steps of 7 spread the blows over the rows. Since 7 and 39 share no factor, 39 steps
        // reach all 39 figures; a count divisible by 7 would leave most of them untouched. The
        // crowd must not be empty, because its count is the divisor.
        FightableCharacter next = crowd[steps * 7 % crowd.Count];
        Hurt(next, hero!, 40 + steps * 13 % 90, kinds[steps % kinds.Length]);
        if (steps % 10 == 0)
            Hurt(hero!, next, 15, ChangeStatus.None);
        if (steps % 25 == 0)
            hero!.ChangeHP(60, hero, ChangeStatus.None, null, ignoreDeadState: true, minHP: 1);
        // Step 12 gives index 1, "Shield"; "Burn" first comes at step 72, where 6 % 6 is 0.
        if (steps % StepsBetweenEffects == 0)
            hero!.AddStatusEffect(effects[steps / StepsBetweenEffects % effects.Length], hero.SceneObject);
        if (steps % StepsBetweenWords == 0)
            next.OpenDiagloue3D("Crowd");
    }

    protected override void OnStart()
    {
        base.OnStart();
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        SetSelfPlayerID(1);
        hero!.Initialize((TableHandle)scripts.DoString<TableHandle>("return Duel", script)!["player"]!, null);
        hero.isFloatingCharInfoEnabled = true;
        for (int i = 0; i < count; i++)
            crowd.Add(Place(figures[i % figures.Length], i));
        InitCreaturesFactionEffect();
        Stage.Begin(this);
    }

    private static void Hurt(FightableCharacter target, FightableCharacter by, int amount, ChangeStatus kind)
    {
        // Refilling comes before the blow, so the full amount can still be taken off where a blow
        // would otherwise end the fighter.
        if (target.curHP <= amount)
            target.curHP = target.maxHP;
        target.ChangeHP(-amount, by, kind, null, ignoreDeadState: true, minHP: 1);
    }

    /// <summary>In rows around the hero, who stands in the middle.</summary>
    private FightableCharacter Place(SceneObject template, int index)
    {
        const int Columns = 8;
        // Place 20 is row 2, column 4, which is the hero's spot at (0, 0), so it is skipped: index
        // 19 stays at place 19 and index 20 moves to 21. With 39 figures, five rows of eight are
        // full.
        int place = index < Columns * 5 / 2 ? index : index + 1;
        FightableCharacter figure = template.Copy().GetComponent<FightableCharacter>()!;
        figure.SceneObject.Name = $"{template.Name} {index}";
        figure.networkID = 100 + index;
        figure.transform3D.position = new Vector3(
            (place % Columns - Columns / 2) * distance,
            0f,
            (2 - place / Columns) * distance
        ).ToLVector3();
        (figure.maxHP, figure.curHP) = (600, 600);
        figure.isFloatingCharInfoEnabled = true;
        AddCharacter(figure);
        return figure;
    }
}
