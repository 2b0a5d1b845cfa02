/*
 * Checks how Lua tables become C# records and what happens to values that a table doesn't mention.
 * A RoomCommandData is filled repeatedly and keeps some of its earlier parts, whereas the status
 * of the room starts afresh with each table. The last tests call RoomStatic from scripts after a
 * room is destroyed or without one, where it must still answer.
 */
using Engine;

/// <summary>What the scripts hand over for a battle.</summary>
public class RoomRecordTests : ScriptTest
{
    [Fact]
    public void A_command_keeps_the_parts_that_an_answer_lacks()
    {
        var command = new RoomCommandData();
        command.From(
            Table(
                """
                { handlerID = 'Wave1', commandType = 1, repeatable = 1, randomEffectData = { objGenerateCount = 3 },
                  monsterData = { monsterInfos = { { monsterID = 5, networkID = 9 }, { monsterID = 6 } } },
                  foodData = { foodInfos = { { foodID = 2, networkID = 8 }, { foodID = 2 } } } }
                """
            )
        );
        // Fills the same object again. The plain values are replaced, so the missing repeatable
        // becomes false, while the missing monsterData and randomEffectData keep their contents.
        // foodData is present but empty, and that does clear its list.
        command.From(Table("{ handlerID = 'Wave1', commandType = 5, foodData = {} }"));

        Assert.Equal((RoomCommandType.SpawnFood, false), (command.commandType, command.repeatable));
        Assert.Equal([5, 6], command.monsterData.monsterInfos.Select(monster => monster.monsterID));
        // The field has another name in the table, objGenerateCount.
        Assert.Equal(3, command.randomEffectData.effectGenerateCount);
        Assert.Empty(command.foodData.foodInfos);
    }

    [Fact]
    public void The_status_forgets_what_a_new_table_lacks()
    {
        var room = new SceneObject("Stage").AddComponent<Room>();
        Run("RoomStatic.SetStatusRawData { isBattleEnded = true, stageTime = 123456, freePicking = 1 }");
        // A flag may come as true or as 1. stageTime is taken over as the raw value of a
        // fixed-point number, without conversion.
        Assert.True(RoomStatic.status is { isBattleEnded: true, freePicking: true, stageTime.RawValue: 123456 });
        Run("RoomStatic.SetStatusRawData { stageID = 4 }");
        Assert.True(RoomStatic.status is { isBattleEnded: false, stageID: 4 });

        // The two counters are separate: requests start at 1, IDs of monster players at 1001.
        Assert.Equal(
            (1, 1001.0),
            (room.GenerateNextFuryIncReqID(), Get<double>("RoomStatic.GenerateNextMonsterPlayerID()"))
        );
        room.SceneObject.Destroy();
        // With the room gone the script gets 0 instead of an error, and the status is the shared
        // invalid object.
        Assert.Equal(0, Get<double>("RoomStatic.GenerateNextMonsterPlayerID()"));
        Assert.Same(Room.StatusData.invalid, RoomStatic.status);
    }

    /// <summary>
    /// No room exists here. Each callback must run at once, or a script that waits for it would
    /// never go on; the letters show that all three ran, in order. A nil callback is accepted too.
    /// </summary>
    [Fact]
    public void Whoever_waits_for_a_step_is_answered_also_outside_a_battle() =>
        Assert.Equal(
            "abc",
            Get<string>(
                """
                (function()
                    local steps = ''
                    RoomStatic.Preload(function() steps = steps .. 'a' end)
                    RoomStatic.FirstLoadBegin(function() steps = steps .. 'b' end)
                    RoomStatic.PlayWinCamera(function() steps = steps .. 'c' end)
                    RoomStatic.Preload(nil)
                    return steps
                end)()
                """
            )
        );
}
