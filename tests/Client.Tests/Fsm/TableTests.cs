/*
 * Checks tables and stored data that figures work from: movement curves, state groups and numbers,
 * action names, common states, expiring values and machine variables. AddText registers JSON as an
 * asset, which components find by name when a template is copied, and which the curve methods also
 * take directly. Curve and MakeCurves build on this to give a test a figure with one known curve,
 * whose movement between two times is then compared with whole numbers. The remaining tests query
 * the managers or drive a machine built by MakeFigure.
 */
using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;

public class TableTests : FsmTest
{
    /// <summary>
    /// Returns the asset besides registering it, because MergeCurveData and ResetCurveData take the
    /// asset itself, while components look it up by name.
    /// </summary>
    private TextAsset AddText(string name, string text)
    {
        var asset = new TextAsset(name, Encoding.UTF8.GetBytes(text));
        World.Assets.Add(name, asset);
        return asset;
    }

    /// <summary>
    /// Builds a table with one curve that runs along z only. Four zeros are written behind each
    /// number, so 3 goes in as 30000 and comes back from the curve manager as 3.
    /// </summary>
    private static string Curve(string id, params int[] way) =>
        $$"""{"curveItems":[{"id":"{{id}}","points":[{{string.Join(',', way.Select(z => $$"""{"x":0,"y":0,"z":{{z}}0000}"""))}}]}]}""";

    /// <summary>
    /// The text must already be registered, since the template carries only its name and the
    /// component finds the curve through that.
    /// </summary>
    private AnimCurveManager MakeCurves(TextAsset text)
    {
        SceneObject figure = AddTemplate(
            "Figure",
            $$"""{ "components": { "AnimCurveManager": { "curveItemsJsonData": "{{text.Name}}" } } }"""
        );
        return figure.Copy().GetComponent<AnimCurveManager>()!;
    }

    /// <summary>
    /// At 30 frames a second, 0.1 to 0.2 runs from point 3 to point 6 and moves 3. An end past the
    /// curve stops at the last point: from point 6 to 10 makes 4. From 0 to 0.01 stays within frame
    /// 0, which succeeds with no movement, whereas an empty span or a negative start returns false
    /// and a zero vector.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.2f, 3)]
    [InlineData(0.2f, 1f, 4)]
    [InlineData(0.2f, 9f, 4)]
    [InlineData(0f, 0.01f, 0)]
    [InlineData(0f, 0f, null)]
    [InlineData(-0.05f, 0.2f, null)]
    public void A_curve_is_gone_by_frames(float from, float to, int? way)
    {
        AnimCurveManager curves = MakeCurves(AddText("way", Curve("dash", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10)));
        bool moves = curves.GetDeltaMoveByFrame("dash", from, to, 30, out LVector3 moved);
        Assert.Equal(way != null, moves);
        Assert.Equal(new LVector3(0, 0, way ?? 0), moved);
        Assert.False(curves.GetDeltaMoveByFrame("unknown", 0, 1, 30, out _));
    }

    /// <summary>
    /// Half of the curve is the point 30 and a quarter is 20, so 0.25 to 1 moves 50 - 20 = 30. A
    /// start below 0 counts from the origin, not from the first point: 30 - 0 = 30, not 20. An
    /// empty span succeeds here, unlike by frames, but an end above 1 or before the start fails.
    /// </summary>
    [Theory]
    [InlineData(-0.1f, 0.5f, 30)]
    [InlineData(0.25f, 1f, 30)]
    [InlineData(0.5f, 0.5f, 0)]
    [InlineData(0.5f, 1.0001f, null)]
    [InlineData(0.5f, 0.4f, null)]
    public void A_curve_is_gone_by_parts_of_the_whole(float from, float to, int? way)
    {
        AnimCurveManager curves = MakeCurves(AddText("way", Curve("dash", 10, 20, 30, 40, 50)));
        Assert.Equal(way != null, curves.GetDeltaMoveByNormalizedTime("dash", from, to, out LVector3 moved));
        Assert.Equal(new LVector3(0, 0, way ?? 0), moved);
    }

    [Fact]
    public void New_curves_of_one_figure_leave_the_others_theirs()
    {
        TextAsset shared = AddText("way", Curve("dash", 0, 1));
        // Three figures read the same asset, so a change that reached the shared data would show
        // in the others' results.
        AnimCurveManager[] figures = [MakeCurves(shared), MakeCurves(shared), MakeCurves(shared)];
        figures[0].MergeCurveData(AddText("more", Curve("jump", 0, 2)));
        figures[1].ResetCurveData(AddText("other", Curve("dash", 0, 3)));
        figures[2].MergeCurveData(AddText("broken", "{"));
        // Merging adds jump and keeps dash; resetting replaces the lot, so jump is gone and dash
        // is 3. The text that can't be parsed leaves the third figure with the curve it had.
        Assert.Equal(["1 2", "3 0", "1 0"], figures.Select(figure => $"{Way(figure, "dash")} {Way(figure, "jump")}"));

        static LFloat Way(AnimCurveManager curves, string id)
        {
            // At one frame a second, 0 to 1 is the step from the first point to the second. The
            // result is ignored because an unknown curve leaves way at zero, which stands for "no
            // such curve" in the strings above.
            curves.GetDeltaMoveByFrame(id, 0, 1, 1, out LVector3 way);
            return way.z;
        }
    }

    [Fact]
    public void Animations_go_over_by_the_groups_of_their_states()
    {
        AddText(
            "groups",
            """{"stateGroupItems":[{"stateGroupName":"Move","stateItems":[{"stateName":"Run"},{"stateName":"Walk"}]},{"stateGroupName":"Rest","stateItems":[{"stateName":"Idle"}]}]}"""
        );
        AddText(
            "times",
            """{"transitions":[{"prevStateGroup":"Move","curStateGroup":"Rest","transitionTime":0.15},{"prevStateGroup":"Move","curStateGroup":"Rest","transitionTime":9}]}"""
        );
        // Copying the template brings both managers to life, and Instance is read only after that.
        // The tables must be registered before the copy.
        AddTemplate(
                "Tables",
                """{ "components": { "CharacterStatesManager": { "stateGroupJsonData": "groups" }, "AnimationTransitionManager": { "animationTransitionJsonData": "times" } } }"""
            )
            .Copy();
        AnimationTransitionManager transitions = AnimationTransitionManager.Instance!;
        // States are matched through their groups: Walk counts as Move and Idle as Rest. The
        // second row for the same pair, with 9, has no effect.
        Assert.True(transitions.GetAnimationTransitionTime("Walk", "Idle", out float time));
        Assert.Equal(0.15f, time);
        Assert.False(transitions.GetAnimationTransitionTime("Idle", "Walk", out time));
        Assert.Equal(0f, time);
        Assert.False(CharacterStatesManager.Instance!.IsStateInStateGroup("Run", "nowhere"));
    }

    [Fact]
    public void A_state_keeps_its_first_number()
    {
        AddText(
            "numbers",
            """{"states":[{"stateName":"A1","stateIndex":"901"},{"stateName":"A1","stateIndex":902},{"stateName":"B1","stateIndex":901}]}"""
        );
        AddText("broken", """{"states":[{"stateName":"C1","stateIndex":903},{"stateName":"D1"}]}""");
        new SceneObject("Boot").AddComponent<KvPackSystem.ConfigLoader>();
        int loaded = 0;
        foreach (string name in (string[])["numbers", "broken", "missing"])
            CharacterStatesManager.LoadStatesSetConfig(name, () => loaded++);
        Assert.Equal(3, loaded);
        // A1 holds on to 901 against its own later row, and B1 gets the same number. C1 is unknown
        // because one bad row, D1 without a number, discards its whole table.
        Assert.Equal([901, 901, -1], new[] { "A1", "B1", "C1" }.Select(CharacterStatesManager.GetStateIndexByName));
        // Looking up by number gives the last name that took it, B1 for 901. The dropped 902 was
        // never entered and gives an empty string.
        Assert.Equal(["B1", ""], new[] { 901, 902 }.Select(CharacterStatesManager.GetStateNameByIndex));
        Assert.Contains(
            Logged,
            entry => entry.Text.StartsWith("State table [broken] can't be used") && entry.Text.Contains("stateIndex")
        );
    }

    [Fact]
    public void Actions_have_states_and_unknown_ones_the_first()
    {
        var states = new SceneObject("Figure").AddComponent<BathStateProvider>();
        Assert.Equal("Idle", states.GetStateName("wash"));
        states.dictionary =
        [
            new() { actionName = "sit", stateName = "Sit" },
            new() { actionName = "wash", stateName = "Wash" },
        ];
        // The order of the dictionary matters: its first entry, Sit, answers for an empty and for
        // an unknown action.
        Assert.Equal(["Wash", "Sit", "Sit"], new[] { "wash", "", "fly" }.Select(states.GetStateName));
    }

    /// <summary>
    /// The template and the figure both have an Idle, and the figure's own one wins, so only Die is
    /// added. Die comes with its field values and its trigger, and moves onto the figure's
    /// statesObject.
    /// </summary>
    [Fact]
    public void Common_states_join_a_figures_own()
    {
        World.Assets.Add("clip", new AnimationClip("clip", 1f));
        AddTemplate(
            "Common",
            FigureText(
                """
                "NotedState Idle": { "name": "Idle" }, "NotedState Die": { "name": "Die", "ticks": 7, "triggers": [".:up"] },
                "Switch up": { "title": "up", "transitionState": ".:Idle" }
                """,
                components: """ "ClipPlayer": { "states": [{ "name": "die", "clip": "clip" }] }, """
            )
        );
        Vantrels figure = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" } """,
            components: """ "ClipPlayer": {}, "CharacterCommonStates": { "commonStatesTemplate": "Common" }, """
        );
        Assert.Equal(["Idle", "Die"], figure.states.Select(state => state.name));
        var die = (NotedState)figure.states[1];
        Assert.Equal(7, die.ticks);
        Assert.Same(figure.statesObject, die.SceneObject);
        Assert.NotSame(figure.states[0], die.triggers[0]!.transitionState); // It leads where the original leads.
        // The figure's ClipPlayer starts out empty; the clip for die is taken over from the
        // template's player along with the state.
        Assert.NotNull(figure.GetComponent<ClipPlayer>()!.GetClip("die"));
    }

    [Fact]
    public void Shared_values_may_expire()
    {
        var board = new BlackboardMemory();
        board.SetValue(1, "for good");
        board.SetValue(2, 5, expiredTime: 0.1f);
        board.SetValue(3, 6, expiredTime: 0f);
        // Key 3 was given no time to live and is already gone, just like key 4, which was never
        // set.
        Assert.Equal([true, true, false, false], new[] { 1, 2, 3, 4 }.Select(board.HasValue));
        LockstepManager.AdvanceRoomTime();
        Assert.Equal(5, board.GetValue(2, 9));
        // The second advance passes the 0.1 given to key 2; from here GetValue falls back to 9 and
        // TryGetValue fails, while key 1 has no limit and remains.
        LockstepManager.AdvanceRoomTime();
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
            "BlankState Reset": { "name": "Reset" }
            """.Replace("BlankState", "AnimationBasedState"),
            machine: """ "userVariables": [{ "name": "armed", "value": "False" }, { "name": "hits", "varType": "Float", "value": "2" }] """
        );
        Assert.Equal(["armed", "hits"], machine.GetVariableNames());
        Tick(machine);
        // Entering Idle on the first tick applies its list in one go: armed turns True, and hits
        // becomes 2 + 1.5 = 3.5. The entry for index 7 has no variable and ends up in the log.
        Assert.Equal("True 3.5", Values());
        Assert.Contains(Logged, entry => entry.Text.Contains("State [Idle] changes variable 7"));
        machine.ChangeActiveStateByName("Reset", null);
        Assert.Equal("false 0", Values());
        // The spelling matters when a Boolean is read: TRUE in capitals doesn't count as true.
        Assert.False(new VantrelVariable("x", VantrelVariable.VarType.Boolean, "TRUE").GetBoolValue());

        // Joins the raw texts, so the tests above also pin the spelling: True after a change, but
        // false in small letters after Reset.
        string Values() => string.Join(' ', machine.userVariables.Select(variable => variable.value));
    }

    [Fact]
    public void A_change_may_bring_values_which_count_for_one_entry()
    {
        Vantrels machine = MakeFigure(""" "NotedState Idle": { "name": "Idle" } """);
        machine.ChangeActiveStateByName("Idle", new() { intParam = 4, strParam = "goal" });
        BaseState.InitParam param = machine.currentState!.initParam;
        Assert.Equal((4, "goal"), (param.intParam, param.strParam));
        // The type is a set of flags that tells which values were given, here a number and a text.
        Assert.Equal(BaseState.InitParam.Type.INT | BaseState.InitParam.Type.STR, param.type);
        machine.ChangeActiveStateByName("Idle", null);
        // param still refers to the object from the first entry; a change without parameters has
        // to clear it in place.
        Assert.Equal(BaseState.InitParam.Type.NONE, param.type);
    }
}
