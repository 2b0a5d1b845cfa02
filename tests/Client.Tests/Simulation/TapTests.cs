/*
 * Checks that a key tapped between two steps isn't lost, and that clearing the keys does discard
 * it. Press and Release act at once, while each Tick runs steps in which OnRoomStep notes the
 * state of the skill key in seen.
 */
using Lockstep;
using Lockstep.Math;

/// <summary>Keys that go down and up faster than the simulation steps.</summary>
public class TapTests : LoopTest
{
    private readonly List<BattleKeyState> seen = [];

    public TapTests() => Loop.OnStageStart();

    protected override void OnRoomStep() => seen.Add(Inputs.GetBattleKeyStates()[(int)BattleKeyType.Skill]);

    /// <summary>
    /// Press and release are spread over two steps: down in the first, up in the second. The state
    /// stays up in the third, until the next tap.
    /// </summary>
    [Fact]
    public void A_press_and_its_release_within_a_step_both_count()
    {
        Press(BattleKeyType.Skill);
        Release(BattleKeyType.Skill);
        Tick(3);
        Press(BattleKeyType.Skill);
        Release(BattleKeyType.Skill);
        Tick(2);
        const BattleKeyState down = BattleKeyState.KeyDown;
        const BattleKeyState up = BattleKeyState.KeyUp;
        Assert.Equal([down, up, up, down, up], seen);
    }

    [Fact]
    public void After_the_keys_were_cleared_a_press_counts_again()
    {
        Press(BattleKeyType.Skill);
        Tick(1);
        Inputs.ClearBattleKeys();
        Press(BattleKeyType.Skill);
        Tick(2);
        Assert.Equal(BattleKeyState.KeyDown, seen[^1]);
    }

    /// <summary>
    /// Both ways of clearing must drop the waiting press and release, so all three steps see no
    /// key.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Clearing_the_keys_takes_a_tap_back(bool isAsked)
    {
        Press(BattleKeyType.Skill);
        Release(BattleKeyType.Skill);
        if (isAsked)
            Inputs.DoClearBattleKeysForServer();
        else
            Inputs.ClearBattleKeys();
        Tick(3);
        Assert.Equal([BattleKeyState.KeyNone], seen.Distinct());
    }
}
