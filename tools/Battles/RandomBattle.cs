/*
 * Drives a fight with random events, all drawn from one generator that Gather seeds with the
 * battle's number. Gather must run first: it creates the players and finds the gates that later
 * steps choose from. From then on OnFixedUpdate first lets Stepping look at the state, then runs
 * the step of the base class and finally adds events, partly through the Battles functions of the
 * script. Two clients agree only if they make the same draws in the same order, so nothing that
 * differs between clients may decide whether a draw happens.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Math;

namespace Battles;

/// <summary>A battle with random fighters, monsters and events. The same number always gives the same battle.</summary>
public sealed class RandomBattle : Room
{
    private const int StepsToRise = 60;
    private const int MaxMonsters = 12;
    /// <summary>
    /// Numbers for things that appear during the battle start above this, well clear of the
    /// players' ids, which end at 10. It is raised before use, so the first one given is 101.
    /// </summary>
    private const int FirstFreeNumber = 100;

    /// <summary>A hero without skills of her own, who uses the projectiles given by scripts.</summary>
    private const string Archer = "Archer";

    /// <summary>
    /// The order and length of these lists are part of what a battle's number means: adding an
    /// entry changes the battles that known numbers give.
    /// </summary>
    private static readonly string[] heroes = ["Knight", "Mage", "Ranger"];
    private static readonly int[] monsterKinds = [1, 2, 5, 6];
    private static readonly string[] buffs =
    [
        "Burn",
        "Frozen",
        "Haste",
        "Rage",
        "Regen",
        "Shield",
        "Slow",
        "Stun",
        "Thorns",
    ];

    private readonly List<Fighter> fighters = [];
    /// <summary>
    /// For each player's id, the number of steps in a row that the player has been down; 0 while
    /// up.
    /// </summary>
    private readonly Dictionary<int, int> fallenSteps = [];
    private RoomCommandHandler[] gates = [];
    private System.Random chance = new(0);
    private int lastNumber = FirstFreeNumber;

    /// <summary>Called at the beginning of each step.</summary>
    public Action? Stepping { get; set; }

    /// <summary>The ids of the players who aren't bots.</summary>
    public int[] People => [.. fighters.Where(fighter => !fighter.IsRobot).Select(fighter => fighter.ID)];

    private readonly record struct Fighter(int ID, bool IsRobot, bool IsArcher);

    /// <summary>Creates the players of a battle. Call it before <see cref="Stage.Begin"/>.</summary>
    public void Gather(int number, SceneObject archer)
    {
        chance = new(number);
        gates = SceneObject.GetComponentsInChildren<RoomCommandHandler>();
        int count = chance.Next(2, 11);
        bool isTeamPlay = chance.Next(2) == 0;
        // In team play odd ids join faction 2 and even ids faction 1; otherwise each player has a
        // faction of their own, equal to the id. The count is 2 to 10, as the upper bound is
        // exclusive.
        for (int id = 1; id <= count; id++)
            Add(id, isTeamPlay ? id % 2 + 1 : id, archer);
    }

    public override void OnFixedUpdate()
    {
        Stepping?.Invoke();
        base.OnFixedUpdate();
        Raise();
        // The limit is checked before a group is sent, not for each monster: at 11 above the
        // number of fighters, a group of three may still bring it to 14.
        if (Happens(60) && GetFightableCharacters().Count < fighters.Count + MaxMonsters)
            SendMonsters();
        if (Happens(20))
            Befall();
        if (Happens(25))
            Call("feed", AnyPlayer(), chance.Next(1, 12), ++lastNumber);
        if (Happens(200))
            Call("summon", AnyPlayer(), ++lastNumber);
        if (Happens(100))
            Remove();
        // The second draw happens only if there are archers. That keeps clients in step, because
        // the fighters are the same for all of them.
        if (Happens(15) && fighters.FindAll(fighter => fighter.IsArcher) is { Count: > 0 } archers)
            Call("choose", archers[chance.Next(archers.Count)].ID, chance.Next(7));
    }

    /// <summary>True at random, on average once in that many steps.</summary>
    private bool Happens(int steps) => chance.Next(steps) == 0;

    /// <summary>
    /// Bots and fallen players can be picked too. The list must not be empty, which Gather ensures
    /// with at least two players.
    /// </summary>
    private int AnyPlayer() => fighters[chance.Next(fighters.Count)].ID;

    private void Add(int id, int faction, SceneObject archer)
    {
        // The first two are always human players, since a battle of bots alone has no inputs to synchronise.
        bool isRobot = id > 2 && chance.Next(2) == 0;
        // A human becomes an archer in one of four cases, a bot never. Since && stops early, a bot
        // skips that draw, so reordering these conditions would change every draw after it.
        string hero = !isRobot && chance.Next(4) == 0 ? Archer : heroes[chance.Next(heroes.Length)];
        var place = new Vector3(chance.Next(-7, 8), 0f, chance.Next(-7, 8));
        SceneObject template = hero == Archer ? archer : World.Assets.Find<SceneObject>($"Fighters/{hero}")!;
        SceneObject figure = template.Copy(place, Quaternion.Identity);
        figure.Name = $"Player {id:00}";
        figure.Transform.SetParent(Transform);
        Player player = figure.GetComponent<Player>()!;
        Call("join", player, id, hero, faction, isRobot);
        fighters.Add(new(id, isRobot, hero == Archer));
    }

    /// <summary>
    /// Revives players some time after their fall. A player who is missing or inactive counts as
    /// fallen; one first seen so in step 100 reaches 60 in step 159 and is revived then. If that
    /// has no effect at once, the call is repeated in each following step, until the player is
    /// active and the count returns to 0.
    /// </summary>
    private void Raise()
    {
        foreach (Fighter fighter in fighters)
        {
            bool isFallen = GetPlayer(fighter.ID) is not { SceneObject.ActiveSelf: true };
            int steps = isFallen ? fallenSteps.GetValueOrDefault(fighter.ID) + 1 : 0;
            fallenSteps[fighter.ID] = steps;
            if (steps >= StepsToRise)
                RelivePlayer(fighter.ID);
        }
    }

    /// <summary>
    /// Sends one to three monsters in a single command through a random gate. Each takes two
    /// numbers, its own and then one for its food: the first would get 101 and 102, the next 103
    /// and 104.
    /// </summary>
    private void SendMonsters()
    {
        var command = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        for (int left = chance.Next(1, 4); left > 0; left--)
        {
            command.monsterData.monsterInfos.Add(
                new()
                {
                    monsterID = monsterKinds[chance.Next(monsterKinds.Length)],
                    level = chance.Next(1, 4),
                    strategyLevel = chance.Next(3),
                    networkID = ++lastNumber,
                    faction = (int)FactionEnum.Monster,
                    showHeadInfo = true,
                    foodSpawnInfos = [new() { foodID = chance.Next(1, 12), networkID = ++lastNumber }],
                }
            );
        }
        RoomCommandImplementerManager.Instance!.AssignImplementer(command, gates[chance.Next(gates.Length)]);
    }

    private void Befall()
    {
        List<FightableCharacter> present = GetFightableCharacters();
        FightableCharacter target = present[chance.Next(present.Count)];
        string buff = buffs[chance.Next(buffs.Length)];
        // A dead target is left alone and the last two draws are skipped. If the clients disagree
        // on who is dead, their later events differ as well.
        if (!target.isDead)
            CharacterHelper.AddBuffToCharacter(target.SceneObject, buff, chance.Next(1, 5), chance.Next(2) == 0);
    }

    /// <summary>Removes a monster or a helper that may still be alive, as scripts do.</summary>
    private void Remove()
    {
        List<FightableCharacter> others = GetFightableCharacters().FindAll(static present => present is not Player);
        if (others.Count == 0)
            return;
        FightableCharacter removed = others[chance.Next(others.Count)];
        // Half of the removals go through Release and half destroy the object directly, so that
        // both ways are exercised.
        if (chance.Next(2) == 0)
            removed.Release();
        else
            removed.SceneObject.Destroy();
    }

    /// <summary>
    /// The functions belong to the Battles table of the script, which BattleClient runs in its
    /// constructor, before any battle.
    /// </summary>
    private static void Call(string function, params object[] arguments) =>
        LuaManager.Instance!.CallFunction($"Battles.{function}", arguments);
}
