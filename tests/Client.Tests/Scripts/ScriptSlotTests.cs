/// <summary>Script functions that the client calls, and its behaviour without them.</summary>
public class ScriptSlotTests : ScriptTest
{
    private readonly Player player;

    public ScriptSlotTests() => player = MakePlayer(1);

    public override void Dispose()
    {
        // The slots are static and would keep functions of this test's scripts for the tests that
        // follow.
        LuaFunctionHelper.GetMaxSPRequirementOfEquippedSkills = null;
        LuaFunctionHelper.IsWeaponAwaked = null;
        base.Dispose();
    }

    /// <summary>
    /// An empty slot and a function without an answer both give 0. Halves go to the even neighbour,
    /// so 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    [Theory]
    [InlineData("nil", 0)]
    [InlineData("function() end", 0)]
    [InlineData("function() return 2.5 end", 2)]
    [InlineData("function() return 3.5 end", 4)]
    public void Answers_become_whole_numbers(string function, int expected)
    {
        Run($"LuaFunctionHelper.GetMaxSPRequirementOfEquippedSkills = {function}");
        Assert.Equal(expected, SkillDataManager.GetMaxSPRequirementBySkillConfig(player));
    }

    /// <summary>
    /// No function or no answer means false. The last row returns the slot's number, and a number
    /// counts as yes, as in a script's own conditions.
    /// </summary>
    [Theory]
    [InlineData("nil", false)]
    [InlineData("function() end", false)]
    [InlineData("function(slot) return slot end", true)]
    public void Answers_become_yes_or_no(string function, bool expected)
    {
        Run($"LuaFunctionHelper.IsWeaponAwaked = {function}");
        Assert.Equal(expected, player.IsAwaked(2));
    }

    [Fact]
    public void A_slot_that_has_to_be_filled_is_missed()
    {
        LuaFunctionHelper.PreloadRoomData = null;
        // Need hands back the null it was given instead of throwing, and logs which slot is empty.
        Assert.Null(LuaFunctionHelper.Need(LuaFunctionHelper.PreloadRoomData));
        Assert.Equal(["The scripts have to fill LuaFunctionHelper.PreloadRoomData"], Messages);
    }
}
