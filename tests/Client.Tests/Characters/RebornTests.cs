/*
 * Checks that links to a pooled character stop counting once its object has begun a new life. The
 * constructor makes a hunter that stays and a prey that comes from the pool. A typical test stores
 * a link to the prey, calls Return to despawn and respawn it as the same object, and then expects
 * the link to be empty or to have no effect. Comparing objects can't tell the two lives apart, so
 * the code under test has to notice the change in another way.
 */
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Whoever returns from the pool is somebody else to all who knew the former one.</summary>
public class RebornTests : BuffTest
{
    private readonly SpawnPool pool;
    private readonly FightableCharacter hunter;
    private readonly FightableCharacter prey;
    private SceneObject? template;

    public RebornTests()
    {
        pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        AddEffect("Might");
        ChangeHPLogic poison = AddEffect<ChangeHPLogic>("Poison");
        poison.option = ChangeHPLogic.Option.ChangeByInterval;
        hunter = MakeFighter("Hunter");
        hunter.faction = 1;
        RoomStatic.AddCharacter(hunter);
        prey = Spawn();
    }

    private FightableCharacter Spawn()
    {
        // Read once and kept, so that later spawns ask the pool for the same template and can get
        // the same object back.
        template ??= Template.Read(
            World,
            FigureText(
                """ "Stance Idle": { "name": "Idle" } """,
                components: """ "StatusController": {}, "FightableCharacter": { "faction": 2 }, """
            ),
            "Prey"
        );
        var born = pool.Spawn(template, default, Quaternion.Identity)!.GetComponent<FightableCharacter>()!;
        // Health and the entry in the room are set here for each life, not just for the first.
        born.maxHP = born.curHP = 100;
        RoomStatic.AddCharacter(born);
        return born;
    }

    /// <summary>The same object becomes another monster.</summary>
    private void Return()
    {
        pool.Despawn(prey.SceneObject);
        // If the pool made a new object instead, the tests would pass without proving anything, so
        // the reuse itself is checked.
        Assert.Same(prey, Spawn());
    }

    [Fact]
    public void Nobody_chases_the_new_one_for_the_former()
    {
        hunter.lockedOpponent = prey;
        Assert.Same(prey, hunter.lockedOpponent);
        pool.Despawn(prey.SceneObject);
        // The link is already empty while the prey rests in the pool, and it must stay empty when
        // the same object comes back.
        Assert.Null(hunter.lockedOpponent);
        Assert.Same(prey, Spawn());
        Assert.Null(hunter.lockedOpponent);
    }

    [Fact]
    public void No_attack_on_the_former_turns_to_the_new_one()
    {
        PreAttackContext context = PreAttackContext.Get(PreAttackContext.DirMode.Auto, new(), hunter.networkID);
        context.lockedTarget = prey;
        Assert.Same(prey, context.lockedTarget);
        // The context outlives the prey's first life. Reading its target afterwards must give
        // null, although the object is active again.
        Return();
        Assert.Null(context.lockedTarget);
    }

    /// <summary>A command that is repeated replaces its monsters within one step.</summary>
    [Theory]
    [InlineData(typeof(FollowStateEx))]
    [InlineData(typeof(TeleportState))]
    [InlineData(typeof(SatelliteState))]
    [InlineData(typeof(AttackStateAI))]
    public void A_state_that_is_after_somebody_leaves_the_new_one_alone(Type state)
    {
        // The figure starts in Idle and has a state of the tested type under the name Hunt, which
        // has the prey as its target once it is entered.
        Vantrels machine = MakeFigure(
            $$""" "Stance Idle": { "name": "Idle" }, "{{state.Name}} Hunt": { "name": "Hunt" } """,
            components: """ "FightableCharacter": { "faction": 1 }, """
        );
        machine.ChangeInitState();
        machine.ChangeActiveStateByName("Hunt", null);
        Assert.Same(prey, Target());
        Return();
        Assert.Null(Target());

        // The property is looked up by name through reflection, so all four state types must have
        // a public property called target.
        object? Target() => state.GetProperty(nameof(FollowStateEx.target))!.GetValue(machine.currentState);
    }

    [Fact]
    public void A_robot_frees_only_the_food_that_it_chose()
    {
        var robot = new SceneObject("Robot").AddComponent<RobotAI>();
        Food food = prey.SceneObject.AddComponent<Food>();
        robot.CurFoodTarget = food;
        Return();
        Assert.False(food.isAITarget); // Somebody else ate the former one; the new one is there for all.
        food.isAITarget = true; // Now another robot wants it.
        // The robot's link belongs to the former life, so letting go of it must leave the flag of
        // the new one as it is.
        robot.CurFoodTarget = null;
        Assert.True(food.isAITarget);
    }

    [Fact]
    public void Three_that_come_one_after_another_are_three()
    {
        SceneObject gate = new("Gate");
        // Kept inactive until its fields are set and its transform is added, so that the condition
        // starts with its full configuration.
        gate.SetActive(false);
        var count = gate.AddComponent<RbcRadiusCount>();
        (count.triggerType, count.calculateType) = (
            RbcRadiusCount.TriggerType.Any,
            RbcRadiusCount.CalculateType.AccumulativeTotal
        );
        (count.compareType, count.activeRadius, count.triggerCount) = (
            RoomBehaviorCondition.CompareType.GreaterOrEqual,
            3,
            4
        );
        gate.AddComponent<Lockstep.Collision.KvTransform>();
        gate.SetActive(true);
        Assert.False(count.Evaluate()); // The hunter and the first one
        // A second look at the same two adds nothing. Each return then adds one: the first makes
        // 3, still below the limit of 4, and the second makes 4.
        Assert.False(count.Evaluate());
        Return();
        Assert.False(count.Evaluate());
        Return();
        Assert.True(count.Evaluate());
    }

    [Fact]
    public void Effects_that_were_given_once_are_given_to_the_new_one_and_not_taken_from_it()
    {
        List<FightableCharacter> taken = [];
        // The callback collects those from whom something is taken back.
        var affected = new AffectedCharacters(taken.Add);
        affected.Add(prey);
        affected.Add(hunter);
        Assert.True(affected.Contains(prey));
        Return();
        Assert.False(affected.Contains(prey));
        affected.ReleaseAway(static _ => false);
        affected.ReleaseAll(isTakenBack: true);
        // The prey was added too, but that life is over, so the callback gets the hunter alone.
        Assert.Equal([hunter], taken);

        var gift = new SceneObject("Gift").AddComponent<StatusEffectEx>();
        gift.name = "Might";
        gift.stageRandomEffectData = new()
        {
            isLoop = (int)StageRandomEffectLogic.ExecutionMode.Loop,
            targetType = (int)StageRandomEffectLogic.TargetType.Opponent,
        };
        hunter.SceneObject.AddComponent<StageRandomEffectLogic>().Init(hunter, gift);
        // Each step gives the effect to the current life, and each return ends it. Three rounds
        // show that an effect received in one life doesn't shut out the next.
        for (int life = 0; life < 3; life++)
        {
            BaseRoom.current!.OnFixedUpdate();
            Assert.True(prey.ContainsStatusEffect("Might"));
            Return();
            Assert.False(prey.ContainsStatusEffect("Might"));
        }
    }

    [Fact]
    public void An_attack_takes_its_buff_back_only_from_whom_it_hit()
    {
        var attack = new SceneObject("Attack").AddComponent<AttackStateEx>();
        // The buff is noted for the prey before the return, so it belongs to the former life.
        attack.attackBuffInfos =
        [
            new()
            {
                effectName = "Might",
                removeOnEnd = true,
                target = prey,
            },
        ];
        Return();
        // The new life gets an effect of the same name from the hunter. Clearing the attack's
        // buffs must leave it, although both name and object match.
        Assert.True(Add(prey, "Might", hunter));
        attack.ClearAttackBuffs();
        Assert.True(prey.ContainsStatusEffect("Might"));
    }

    [Fact]
    public void Its_former_panel_is_not_its_own()
    {
        var panel = new SceneObject("Panel").AddComponent<CharacterHeadInfo>();
        prey.SetHeadInfo(panel.Transform, ignoreLvFmt: false);
        // Proves that the link was set, so that the null after the return means something.
        Assert.Same(panel, prey.headInfo);
        Return();
        Assert.Null(prey.headInfo);
    }

    [Fact]
    public void What_a_puppet_did_counts_for_its_owner_and_then_for_nobody()
    {
        var imp = new SceneObject("Imp").AddComponent<Puppet>();
        imp.Setup(new() { hpOfOwner = 1, attackOfOwner = 1 }, prey, dieWithOwner: false, "", 1);
        Assert.True(Add(hunter, "Poison", imp));
        StatusEffect poison = hunter.GetStatusEffect("Poison")!;
        Assert.Same(imp.SceneObject, poison.maker);
        // With the puppet gone, the effect's maker falls back to the puppet's owner, and once that
        // owner's life is over too, to null.
        imp.SceneObject.DestroyNow();
        Assert.Same(prey.SceneObject, poison.maker);
        Return();
        Assert.Null(poison.maker);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_puppet_stays_on_the_side_of_an_owner_who_is_gone(bool isPooled)
    {
        FightableCharacter owner = isPooled ? prey : hunter;
        (owner.faction, owner.characterTeam) = (7, 8);
        // The puppet is set up while the owner's sides are 7 and 8; they change to 17 and 18
        // afterwards. It must keep the last values its owner had, not those from the setup.
        var imp = new SceneObject("Imp").AddComponent<Puppet>();
        imp.Setup(new() { hpOfOwner = 1, attackOfOwner = 1 }, owner, dieWithOwner: false, "", 1);
        (owner.faction, owner.characterTeam) = (17, 18);
        if (isPooled)
            Return();
        else
            owner.SceneObject.Destroy();
        // Compared both before and after a step, so that neither the owner's going nor the step
        // that follows may change the sides.
        Assert.Equal((17, 18), (imp.faction, imp.characterTeam));
        World.Step();
        Assert.Equal((17, 18), (imp.faction, imp.characterTeam));
        // With no owner left, the puppet is its own superior and GetOwner returns the puppet
        // itself.
        Assert.Equal((null, imp, imp), (imp.owner, imp.superior, imp.GetOwner()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_puppet_without_an_owner_is_on_its_own_side_whomever_it_served_before(bool isPooled)
    {
        var data = new PuppetData { hpOfOwner = 1, attackOfOwner = 1 };
        // Faction 5 is the puppet's own, from the template. It differs from the hunter's 1, so the
        // checks can tell which of the two applies.
        SceneObject imps = Template.Read(World, """{ "components": { "Puppet": { "faction": 5 } } }""", "Imp");
        Puppet imp = Spawn();
        imp.Setup(data, hunter, dieWithOwner: false, "", 1);
        Assert.Equal(hunter.faction, imp.faction);
        // Either the puppet passes through the pool, or the same live one is simply set up again.
        // Both ways must drop the former owner and its faction.
        if (isPooled)
        {
            pool.Despawn(imp.SceneObject);
            Assert.Same(imp, Spawn());
        }
        imp.Setup(data, null, dieWithOwner: false, "", 1);
        Assert.Equal((5, imp), (imp.faction, imp.GetOwner()));

        Puppet Spawn() => pool.Spawn(imps, default, Quaternion.Identity)!.GetComponent<Puppet>()!;
    }

    [Fact]
    public void Who_rests_gets_no_effects_for_the_next_life()
    {
        pool.Despawn(prey.SceneObject);
        // Add reports failure for a character that rests in the pool, and the effect isn't kept
        // for later either.
        Assert.False(Add(prey, "Might", hunter));
        Spawn();
        Assert.False(prey.ContainsStatusEffect("Might"));
        // The refusal ends with the rest: the same effect from the same giver is now accepted.
        Assert.True(Add(prey, "Might", hunter));
    }
}
