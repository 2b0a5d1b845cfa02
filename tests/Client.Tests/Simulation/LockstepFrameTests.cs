/*
 * Checks the frame that carries the players' inputs: its JSON form, the refusal of malformed text,
 * and the merging of inputs. Inputs are grouped by player in the order in which the players first
 * appear. The JSON text is compared literally, so a change in the order or names of its fields
 * breaks the first test.
 */
using Lockstep.Math;

public class LockstepFrameTests
{
    [Fact]
    public void A_frame_travels_as_json_without_the_height_of_directions()
    {
        var frame = new LockstepFrame { frameID = 7 };
        frame.AddInput(3, new(BattleKeyType.Attack, BattleKeyState.KeyDown, LVector3.zero));
        // Directions travel as raw numbers, 1.5 as 15000 and -0.25 as -2500. The height of 2 isn't
        // written, so it reads back as 0.
        frame.AddInput(3, new(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, new(1.5f, 2, -0.25f)));
        // Adds a player without inputs, who still gets an entry with an empty list.
        frame.AddPlayerInput(1);
        const string text =
            """{"frameID":7,"playerInputs":[{"playerID":3,"inputs":[{"key":0,"state":1,"dirX":0,"dirZ":0},{"key":3,"state":0,"dirX":15000,"dirZ":-2500}]},{"playerID":1,"inputs":[]}]}""";
        Assert.Equal(text, frame.ToJson().ToString());

        var read = new LockstepFrame();
        read.FromJson((JsonObject)JsonText.Parse(text)!);
        Assert.Equal(text, read.ToJson().ToString());
        Assert.Equal(new LVector3(1.5f, 0, -0.25f), read.GetInputs(0)![1].dir);
    }

    /// <summary>
    /// A null culprit marks text that can be read; otherwise the error must name the faulty field.
    /// A player without "inputs" is accepted. 3000000000 doesn't fit an int, while the frame ID
    /// 2000000 and the huge dirX fit their types and are refused all the same.
    /// </summary>
    [Theory]
    [InlineData("""{"frameID":1,"playerInputs":[]}""", null)]
    [InlineData("""{"frameID":1,"playerInputs":[{"playerID":3}]}""", null)]
    [InlineData("""{"playerInputs":[]}""", "frameID")]
    [InlineData("""{"frameID":"1","playerInputs":[]}""", "frameID")]
    [InlineData("""{"frameID":3000000000,"playerInputs":[]}""", "frameID")]
    [InlineData("""{"frameID":1}""", "playerInputs")]
    [InlineData("""{"frameID":1,"playerInputs":[4]}""", "playerInputs")]
    [InlineData("""{"frameID":1,"playerInputs":[{"inputs":[]}]}""", "playerID")]
    [InlineData("""{"frameID":1,"playerInputs":[{"playerID":3,"inputs":{}}]}""", "inputs")]
    [InlineData("""{"frameID":1,"playerInputs":[{"playerID":3,"inputs":[{"key":0,"state":1,"dirX":0}]}]}""", "dirZ")]
    [InlineData("""{"frameID":2000000,"playerInputs":[]}""", "frameID")]
    [InlineData(
        """{"frameID":1,"playerInputs":[{"playerID":3,"inputs":[{"key":3,"state":0,"dirX":9000000000000000000,"dirZ":0}]}]}""",
        "dirX"
    )]
    public void Only_a_whole_frame_is_read(string text, string? culprit)
    {
        // Starts from 5 to show that a failed read leaves the old frame ID in place, even where
        // the fault comes after a valid "frameID".
        var frame = new LockstepFrame { frameID = 5 };
        void Read() => frame.FromJson((JsonObject)JsonText.Parse(text)!);
        if (culprit == null)
            Read();
        else
            Assert.Contains($"\"{culprit}\"", Assert.Throws<FormatException>(Read).Message);
        Assert.Equal(culprit == null ? 1 : 5, frame.frameID);
    }

    [Fact]
    public void Merging_keeps_one_input_a_key_in_the_order_of_the_first()
    {
        LockstepInput down = new(BattleKeyType.Attack, BattleKeyState.KeyDown, default);
        LockstepInput move = new(BattleKeyType.Move, BattleKeyState.KeyDown, default);
        LockstepInput up = down with { state = BattleKeyState.KeyUp };
        var frame = new LockstepFrame();
        // The later state of a key takes the place of the earlier one: down, move, up becomes up,
        // move.
        frame.UpdateInputsByPlayerID(2, [down, move, up]);
        var other = new LockstepFrame { frameID = 9 };
        other.AddInput(1, down);
        other.AddInput(2, move with { state = BattleKeyState.KeyUp });
        // Player 2's Move is replaced where it stands, player 1 is appended, and the frame ID 9 is
        // taken over from the other frame.
        frame.UpdateInputs(other);

        Assert.Equal([2, 1], frame.playerInputs.Select(entry => entry.playerID));
        Assert.Equal([up, move with { state = BattleKeyState.KeyUp }], frame.GetInputs(0)!);
        Assert.Equal(9, frame.frameID);
    }
}
