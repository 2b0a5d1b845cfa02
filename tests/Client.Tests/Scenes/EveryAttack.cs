using Engine;
using KvPackSystem;
using Lockstep.Math;

/// <summary>Lets every monster, hero and helper of the game show each of its attacks, one after the other.</summary>
internal sealed class EveryAttack
{
    /// <summary>Any monster: a troll.</summary>
    private const int Victim = 2;

    private readonly World world;
    private readonly EveryFighter fighters;
    private readonly HashSet<string> shown = [];

    public EveryAttack(World world)
    {
        this.world = world;
        world.Open("Glade");
        world.Run(seconds: 0.5f);
        fighters = new(world);
    }

    private static Player Self => RoomStatic.GetSelfPlayer()!;

    /// <summary>Each attack has just begun when it is returned, at the place (0, 0, 0) and to the north.</summary>
    public IEnumerable<(FightableCharacter Fighter, CharacterBaseState Attack)> Show()
    {
        foreach (FightableCharacter fighter in fighters.Show(isWantedAgain: HasMoreTricks).Concat(Helpers()))
        {
            foreach (BaseState state in fighter.fsm!.states.ToArray())
            {
                if (state is not (AttackStateEx or StatusEffectState) || !IsUsed(state, fighter))
                    continue;
                var attack = (CharacterBaseState)state;
                if (!shown.Add(KeyOf(fighter, attack)))
                    continue;
                Begin(fighter, attack);
                yield return (fighter, attack);
            }
        }
    }

    private static string KeyOf(FightableCharacter fighter, CharacterBaseState attack) =>
        $"{EveryFighter.NameOf(fighter)} {attack.name} {attack.animationStates[0]}";

    /// <summary>Whether a trigger or a player's key leads to it: monsters also inherit attacks that they never use.</summary>
    private static bool IsUsed(BaseState state, FightableCharacter fighter) =>
        fighter is Player
        || fighter
            .fsm!.states.SelectMany(static other => other.triggers)
            .Any(trigger =>
                trigger?.transitionState == state
                || trigger is MonsterActionTrigger ideas
                    && ideas.strategies.Any(level => level!.actions.Any(action => action.stateName == state.name))
            );

    private void Begin(FightableCharacter fighter, CharacterBaseState attack)
    {
        fighter.ChangeToIdleState(force: true);
        fighter.LockCharacterAI(true);
        Self.transform3D.position = new(0, 0, 6);
        fighter.transform3D.position = LVector3.zero;
        fighter.moveAgent!.LookTo(LVector3.forward);
        world.Run(seconds: 0.4f); // Until they are seen there as well.
        fighter.LockCharacterAI(false);
        (Self.curHP, fighter.curHP) = (Self.maxHP, fighter.maxHP);
        fighter.ChangeStateByName(attack.name);
    }

    private IEnumerable<FightableCharacter> Helpers()
    {
        for (int id = 1; PuppetDataManager.GetPuppetData(id) is { } data; id++)
        {
            if (SimulationLoading.Load(data.prefab, ResourceType.Character)?.GetComponent<Puppet>() == null)
                continue;
            // The player's helpers need somebody to attack.
            fighters.Bring(Victim).LockCharacterAI(true);
            Summon(id);
            world.Run(seconds: 0.2f);
            yield return RoomStatic.GetFightableCharacters().First(static fighter => fighter is Puppet);
            fighters.Clear();
        }
    }

    private static void Summon(int puppetID) =>
        LuaManager
            .Launch()
            .DoString(
                $$"""
                CharacterHelper.ReceivePuppetRequest { ownerNetworkID = 1, puppetID = {{puppetID}}, puppetNetworkID = 900 }
                """,
                "test"
            );

    /// <summary>Whether others of its kind have attacks that haven't been shown: each gets some by chance.</summary>
    private bool HasMoreTricks(FightableCharacter monster) =>
        monster.GetComponent<ExternalAILoader>() is { } loader
        && loader
            .cooperatedAIRandomStateProviders.SelectMany(static tricks =>
                tricks!.GetComponentsInChildren<AttackStateEx>(includeInactive: true)
            )
            .Any(trick => !shown.Contains(KeyOf(monster, trick)));
}
