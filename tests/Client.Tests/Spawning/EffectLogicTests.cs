/*
 * Checks whom a chosen zone effect reaches, and when. Choose puts a StageRandomEffectLogic on the
 * chooser, and the steps of the room, run by Step, make it hand the effect to fighters according
 * to the data's target type, mode and interval. Strengthened then lists who has the effect.
 */
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>How a character passes a zone's status effect on to others.</summary>
public class EffectLogicTests : BuffTest
{
    private readonly FightableCharacter chooser;
    private readonly FightableCharacter friend;
    private readonly FightableCharacter opponent;

    public EffectLogicTests()
    {
        AddEffect("Might");
        chooser = Join("Chooser", faction: 1);
        friend = Join("Friend", faction: 1);
        opponent = Join("Opponent", faction: 2);
    }

    private FightableCharacter Join(string name, int faction)
    {
        FightableCharacter fighter = MakeFighter(name);
        fighter.faction = faction;
        // The logic finds its targets among the characters of the room, so a fighter has to be
        // registered there and not just made.
        RoomStatic.AddCharacter(fighter);
        return fighter;
    }

    private void Choose(StageRandomEffectData data)
    {
        var effect = new SceneObject("Effect").AddComponent<StatusEffectEx>();
        effect.name = "Might";
        effect.stageRandomEffectData = data;
        chooser.SceneObject.AddComponent<StageRandomEffectLogic>().Init(chooser, effect);
    }

    /// <summary>
    /// Names in the fixed order chooser, friend, opponent, whatever the order in which they got the
    /// effect; empty if nobody has it.
    /// </summary>
    private string Strengthened =>
        string.Join(
            ' ',
            new[] { chooser, friend, opponent }
                .Where(fighter => fighter.ContainsStatusEffect("Might"))
                .Select(fighter => fighter.SceneObject.Name)
        );

    private static void Stand(FightableCharacter fighter, int x) => fighter.transform3D.position = new(x, 0, 0);

    private static void Step(int times = 1)
    {
        for (int i = 0; i < times; i++)
            BaseRoom.current!.OnFixedUpdate();
    }

    [Theory]
    [InlineData(StageRandomEffectLogic.TargetType.OnlySelf, "Chooser")]
    [InlineData(StageRandomEffectLogic.TargetType.Friend, "Chooser Friend")]
    [InlineData(StageRandomEffectLogic.TargetType.Opponent, "Opponent")]
    public void It_reaches_those_that_it_is_for(StageRandomEffectLogic.TargetType target, string names)
    {
        Choose(new() { targetType = (int)target });
        // Drawn time alone must not hand out the effect. It takes a step of the room.
        World.Run(seconds: 0.2f);
        Assert.Equal("", Strengthened);
        Step();
        Assert.Equal(names, Strengthened);
    }

    /// <summary>
    /// The friend stands too far away when the effect is first passed on, then comes close. After
    /// six steps the interval of 2 isn't over, so even the loop has reached only the chooser; 40
    /// steps later it has come round again and includes the friend. Once never comes round.
    /// </summary>
    [Theory]
    [InlineData(StageRandomEffectLogic.ExecutionMode.Once, "Chooser")]
    [InlineData(StageRandomEffectLogic.ExecutionMode.Loop, "Chooser Friend")]
    public void Whoever_comes_later_gets_it_only_in_a_loop(StageRandomEffectLogic.ExecutionMode mode, string names)
    {
        Stand(friend, 3);
        Choose(new() { isLoop = (int)mode, interval = 2 });
        Step(3);
        Stand(friend, 0);
        Step(3);
        Assert.Equal("Chooser", Strengthened);
        Step(40);
        Assert.Equal(names, Strengthened);
    }
}
