/*
 * Checks that a zone offers its effect to a player who walks in, and closes after the choice.
 * StandAt moves the player and lets time pass, the zone reports an offer through a static callback
 * that fills offers, and a Lua call makes the choice, which takes effect in the next simulation
 * step.
 */
using Engine;
using StatusEffectNameSpace;

/// <summary>Zones that offer status effects to players who walk into them.</summary>
public class EffectZoneTests : RoomTest
{
    private readonly Player self;
    private readonly StageRandomEffectObject zone;
    private readonly List<string> offers = [];

    public EffectZoneTests()
        : base("{ \"name\": \"Shrine\", \"components\": { \"RoomCommandHandler\": {} } }")
    {
        Run("StatusEffectDataManager.Init { { name = 'Might', level = 1 } }");
        // Set before the player joins, so that player 1 is this client's own, to whom the offers
        // go.
        BaseRoom.SetSelfPlayerID(1);
        self = Join(1);
        self.transform3D.position = new(10, 0, 0);
        LuaFunctionHelper.OpenStageRandomEffectSelect = offers.Add;
        var effect = new SceneObject("Effect").AddComponent<StatusEffectEx>();
        effect.name = "Might";
        zone = new SceneObject("Zone").AddComponent<StageRandomEffectObject>();
        zone.Init(null, RandomEventType.Effect, new List<StatusEffectEx> { effect });
    }

    public override void Dispose()
    {
        // The callback is static and would otherwise go on filling the list of a finished test.
        LuaFunctionHelper.OpenStageRandomEffectSelect = null;
        base.Dispose();
    }

    private void StandAt(float x)
    {
        self.transform3D.position = new((Lockstep.Math.LFloat)x, 0, 0);
        // The zone notices a new position only as the world runs, so half a second passes after
        // each move.
        World.Run(seconds: 0.5f);
    }

    /// <summary>
    /// The reach ends between 2.9 and 3.1. Two visits with a walk to 9 between them make two
    /// offers, since the first was left without a choice.
    /// </summary>
    [Fact]
    public void The_choice_is_offered_at_each_visit_until_it_is_made()
    {
        StandAt(3.1f);
        Assert.Empty(offers);
        StandAt(2.9f);
        StandAt(9f);
        Run("CharacterHelper.AttachStageRandomEffect(0)"); // Has no effect, since no player is in the zone.
        Assert.True(zone.SceneObject.ActiveSelf);
        StandAt(1f);
        Assert.Equal(2, offers.Count);
        Assert.Matches("^Might-[1-5];$", offers[0]);

        // The zone has a single effect, so 0 is the only valid choice. A wrong one throws and
        // leaves the zone open for another try.
        Assert.Throws<ArgumentOutOfRangeException>(() => StageRandomEventObject.OnTrigged(1));
        Assert.True(zone.SceneObject.ActiveSelf);
        Assert.Null(self.GetComponent<StageRandomEffectLogic>());
        Run("CharacterHelper.AttachStageRandomEffect(0)");
        Loop.ExecuteOneDefaultFrame();
        Assert.False(zone.SceneObject.ActiveSelf);
        Assert.NotNull(self.GetComponent<StageRandomEffectLogic>());
    }

    /// <summary>
    /// The command asks for three zones, yet the handler finishes without any spawner having been
    /// made, so the room doesn't wait for them.
    /// </summary>
    [Fact]
    public void A_command_for_zones_is_done_at_once()
    {
        RoomCommandHandler shrine = Find<RoomCommandHandler>("Shrine");
        shrine.Activate();
        Step();
        Run(
            "CharacterHelper.ReceiveRoomCommand { handlerID = 'Shrine', commandType = 4, randomEffectData = { objGenerateCount = 3, playerID = 1 } }"
        );
        Step(2);
        Assert.True(shrine.isFinished);
        Assert.Empty(World.FindAll<StageRandomEffectSpawner>());
    }
}
