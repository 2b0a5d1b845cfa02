/*
 * Checks the data that states look up or hand on: groups and numbers from JSON tables, states for
 * actions, expiring values, machine variables and the parameters of a change. Table tests first
 * register text under a name; a copied template or LoadStatesSetConfig then reads it by that name,
 * and the managers are queried through Instance or static methods. The machine tests build a
 * figure from JSON, drive it by ticks or changes by name, and read the results from the machine
 * and the log.
 */
using Engine;
using Lockstep;

/// <summary>Data that states share: state groups, IDs, variables, and the parameters of a state change.</summary>
public class SharedDataTests : FsmTest
{
    /// <summary>
    /// Walk is in Move and Idle in Rest, so Walk to Idle finds the Move to Rest row. Of its two
    /// rows the first counts, giving 0.15 and not 9. The way back has no row, which yields false
    /// and a time of 0.
    /// </summary>
    [Fact]
    public void Animations_go_over_by_the_groups_of_their_states()
    {
        World.Assets.AddText(
            "groups",
            """{"stateGroupItems":[{"stateGroupName":"Move","stateItems":[{"stateName":"Run"},{"stateName":"Walk"}]},{"stateGroupName":"Rest","stateItems":[{"stateName":"Idle"}]}]}"""
        );
        World.Assets.AddText(
            "times",
            """{"transitions":[{"prevStateGroup":"Move","curStateGroup":"Rest","transitionTime":0.15},{"prevStateGroup":"Move","curStateGroup":"Rest","transitionTime":9}]}"""
        );
        AddTemplate(
                "Tables",
                """{ "components": { "CharacterStatesManager": { "stateGroupJsonData": "groups" }, "AnimationTransitionManager": { "animationTransitionJsonData": "times" } } }"""
            )
            .Copy();
        AnimationTransitionManager transitions = AnimationTransitionManager.Instance!;
        Assert.True(transitions.GetAnimationTransitionTime("Walk", "Idle", out float time));
        Assert.Equal(0.15f, time);
        Assert.False(transitions.GetAnimationTransitionTime("Idle", "Walk", out time));
        Assert.Equal(0f, time);
        Assert.False(CharacterStatesManager.Instance!.IsStateInStateGroup("Run", "nowhere"));
    }

    /// <summary>
    /// The two directions treat duplicates differently. A1 keeps 901 and its later 902 is dropped,
    /// so 902 has no name; B1 may share 901, and the number then leads to B1, the later name. A
    /// number written as a string is accepted.
    /// </summary>
    [Fact]
    public void A_state_keeps_its_first_number()
    {
        World.Assets.AddText(
            "numbers",
            """{"states":[{"stateName":"A1","stateIndex":"901"},{"stateName":"A1","stateIndex":902},{"stateName":"B1","stateIndex":901}]}"""
        );
        World.Assets.AddText("broken", """{"states":[{"stateName":"C1","stateIndex":903},{"stateName":"D1"}]}""");
        new SceneObject("Boot").AddComponent<KvPackSystem.ConfigLoader>();
        int loaded = 0;
        foreach (string name in (string[])["numbers", "broken", "missing"])
            CharacterStatesManager.LoadStatesSetConfig(name, () => loaded++);
        // The callback runs for the broken and the missing table too, so whoever waits for it
        // isn't left hanging.
        Assert.Equal(3, loaded);
        // C1 has a complete row, but D1 lacks its stateIndex and the whole table is refused, hence
        // -1 for C1.
        Assert.Equal([901, 901, -1], new[] { "A1", "B1", "C1" }.Select(CharacterStatesManager.GetStateIndexByName));
        Assert.Equal(["B1", ""], new[] { 901, 902 }.Select(CharacterStatesManager.GetStateNameByIndex));
        Assert.Contains(
            Logged,
            entry => entry.Text.StartsWith("State table [broken] can't be used") && entry.Text.Contains("stateIndex")
        );
    }

    /// <summary>
    /// If E1 gets 10, the table gives F1 12, and G1 must get 13: numbering goes on behind the
    /// loaded number, though 11 is free. Working from E1's number keeps the test independent of
    /// where counting starts.
    /// </summary>
    [Fact]
    public void A_new_state_gets_a_number_that_no_other_has()
    {
        CharacterStatesManager.AddStateIndexMap("E1");
        int first = CharacterStatesManager.GetStateIndexByName("E1");
        World.Assets.AddText("taken", $$"""{"states":[{"stateName":"F1","stateIndex":{{first + 2}}}]}""");
        new SceneObject("Boot").AddComponent<KvPackSystem.ConfigLoader>();
        CharacterStatesManager.LoadStatesSetConfig("taken", null);
        CharacterStatesManager.AddStateIndexMap("G1");
        Assert.Equal(first + 3, CharacterStatesManager.GetStateIndexByName("G1"));
        Assert.Equal("F1", CharacterStatesManager.GetStateNameByIndex(first + 2));
    }

    [Fact]
    public void Actions_have_states_and_unknown_ones_the_first()
    {
        var states = new SceneObject("Figure").AddComponent<BathStateProvider>();
        // With no dictionary set, the answer is Idle; once there is one, its first entry serves
        // unknown and empty actions.
        Assert.Equal("Idle", states.GetStateName("wash"));
        states.dictionary =
        [
            new() { actionName = "sit", stateName = "Sit" },
            new() { actionName = "wash", stateName = "Wash" },
        ];
        Assert.Equal(["Wash", "Sit", "Sit"], new[] { "wash", "", "fly" }.Select(states.GetStateName));
    }

    /// <summary>
    /// A value without expiredTime stays, while one with 0 is gone at once. The 0.1 of key 2
    /// outlasts one advance of the clock but not two, after which GetValue returns the caller's
    /// fallback, 9.
    /// </summary>
    [Fact]
    public void Shared_values_may_expire()
    {
        var board = new BlackboardMemory();
        board.SetValue(1, "for good");
        board.SetValue(2, 5, expiredTime: 0.1f);
        board.SetValue(3, 6, expiredTime: 0f);
        Assert.Equal([true, true, false, false], new[] { 1, 2, 3, 4 }.Select(board.HasValue));
        RoomClock.Advance();
        Assert.Equal(5, board.GetValue(2, 9));
        RoomClock.Advance();
        Assert.Equal(9, board.GetValue(2, 9));
        Assert.False(board.TryGetValue(2, out int _));
        Assert.True(board.TryGetValue(1, out string? text));
        Assert.Equal("for good", text);
    }

    [Fact]
    public void States_count_in_the_machines_variables()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "variables": [
              { "selectedIndex": 0, "changingValue": 1 }, { "selectedIndex": 1, "changeVariableMode": "IncreaseBy", "changingValue": 1.5 },
              { "selectedIndex": 7 } ] },
            "AnimationBasedState Reset": { "name": "Reset" }
            """,
            machine: """ "userVariables": [{ "name": "armed", "value": "False" }, { "name": "hits", "varType": "Float", "value": "2" }] """
        );
        Assert.Equal(["armed", "hits"], machine.GetVariableNames());
        Tick(machine);
        // Index 0 is set by the value 1 and reads True; index 1 grows from 2 by 1.5 to 3.5. Index
        // 7 is beyond the two variables and is only logged, without undoing the others.
        Assert.Equal("True 3.5", Values());
        Assert.Contains(Logged, entry => entry.Text.Contains("State [Idle] changes variable 7"));
        machine.ChangeActiveStateByName("Reset", null);
        // Entering Reset gives false and 0, not the values the variables started with, False and
        // 2.
        Assert.Equal("false 0", Values());
        Assert.False(new VantrelVariable("x", VantrelVariable.VarType.Boolean, "TRUE").GetBoolValue());

        string Values() => string.Join(' ', machine.userVariables.Select(variable => variable.value));
    }

    [Fact]
    public void A_change_may_bring_values_which_count_for_one_entry()
    {
        Vantrels machine = MakeFigure(""" "NotedState Idle": { "name": "Idle" } """);
        machine.ChangeActiveStateByName("Idle", new() { intParam = 4, strParam = "goal" });
        BaseState.InitParam param = machine.currentState!.initParam;
        Assert.Equal((4, "goal"), (param.intParam, param.strParam));
        Assert.Equal(BaseState.InitParam.Type.INT | BaseState.InitParam.Type.STR, param.type);
        // Entering Idle again without parameters must empty the very object held in param, so a
        // reference kept from an earlier entry doesn't keep the old values.
        machine.ChangeActiveStateByName("Idle", null);
        Assert.Equal(BaseState.InitParam.Type.NONE, param.type);
    }
}
