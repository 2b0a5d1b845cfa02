/*
 * Checks the helper classes that scripts use for conversions, times, logging, components and JSON.
 * The constructor prepares the client and gives the script short global names, such as helper and
 * json, which the snippets rely on. Most tests evaluate a snippet and compare its result as text;
 * where a snippet needs client objects, the test first places them in the script's global table
 * _G. Error cases compare the message that the script's author would read.
 */
using Engine;

/// <summary>Small services for scripts.</summary>
public class ScriptHelperTests : ScriptTest
{
    public ScriptHelperTests()
    {
        ClientStart.Prepare(World);
        Run(
            "helper = Tarvex.LuaHelper json = SimpleJsonHelper LFloat = Lockstep.Math.LFloat LVector3 = Lockstep.Math.LVector3"
        );
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4 and -2.5 gives -2. The function
    /// around the expression counts its results, so a call that returns nothing, such as
    /// EnableSceneObject, gives an empty text, while one that returns nil gives "nil".
    /// </summary>
    [Theory]
    [InlineData("helper.GetInt(2.5)", "2")]
    [InlineData("helper.GetInt(3.5)", "4")]
    [InlineData("helper.GetInt(-2.5)", "-2")]
    [InlineData("helper.GetInt(nil)", "0")]
    [InlineData("helper.GetInt('17')", "17")]
    [InlineData("helper.GetFloat(true)", "1")]
    [InlineData("helper.GetNetManager()", "nil")]
    [InlineData("helper.GetSoundManager()", "nil")]
    [InlineData("helper.GetGameCenterManager()", "nil")]
    [InlineData("helper.GetGameManager() == Korvane.GameManager.Instance", "true")]
    [InlineData("helper.GetType('Player') ~= nil", "true")]
    [InlineData("helper.GetType('System.IO.File')", "nil")]
    [InlineData("helper.GetType('TroubleBox')", "nil")]
    [InlineData("helper.EnableSceneObject('Nobody', true)", "")]
    public void Answers(string expression, string expected) =>
        Assert.Equal(
            expected,
            Get<string>($"(function(...) return select('#', ...) > 0 and tostring(...) or '' end)({expression})")
        );

    /// <summary>
    /// The raw value is the number times 10000, rounded. As doubles, 0.57 and 1 - 0.9 lie just
    /// below what is written, so cutting off the rest would give 5699 and 999 instead of 5700 and
    /// 1000.
    /// </summary>
    [Theory]
    [InlineData("LFloat(2)", 20000)]
    [InlineData("LFloat(0.5)", 5000)]
    [InlineData("LFloat('0.5')", 5000)]
    [InlineData("LFloat(-0.57)", -5700)]
    [InlineData("LFloat(1 - 0.9)", 1000)]
    [InlineData("LFloat(LFloat(1.5))", 15000)]
    [InlineData("LVector3(0.57, 0, 0).x", 5700)]
    [InlineData("LVector3('0.57', 0, 0).x", 5700)]
    public void Fractions_reach_the_simulation_as_they_are_written(string number, long raw) =>
        Assert.Equal(raw, Get<long>($"{number}._val"));

    /// <summary>
    /// In a script 0/0 is still of type number, so the message names the right types although no
    /// form accepts the value. The last row meets the same rule where an argument is converted to
    /// LFloat.
    /// </summary>
    [Theory]
    [InlineData("LFloat(0/0)", "no form of 'LFloat' takes (number)")]
    [InlineData("LVector3(0/0, 0, 0)", "no form of 'LVector3' takes (number, number, number)")]
    [InlineData("CharacterHelper.SetPlayerHPByRatio(0/0)", "LFloat expected, got")]
    public void What_is_no_number_does_not_reach_the_simulation(string call, string error) =>
        Assert.Contains(error, ErrorOf($"return {call}"));

    /// <summary>
    /// The parts are days, hours, minutes and seconds: 90061 is 86400 + 3600 + 60 + 1. Rounding
    /// comes before splitting, so 59.9996 becomes a full minute and not 60 seconds. A negative time
    /// keeps its sign on the part that isn't zero.
    /// </summary>
    [Theory]
    [InlineData(59.9996, "00 00 01 00")]
    [InlineData(90061, "01 01 01 01")]
    [InlineData(0, "00 00 00 00")]
    [InlineData(-5, "00 00 00 -05")]
    public void Times_are_split_for_players(double seconds, string expected) =>
        Assert.Equal(expected, string.Join(' ', LuaTimeHelper.TimeSpanLua(seconds)));

    [Fact]
    public void A_script_reads_what_the_main_thread_logs()
    {
        // The same function value is passed to add and remove, as removal has to find the handler
        // that was added.
        Run(
            """
            local function hear(entry)
                print(entry.Text)
                if entry.Level == Engine.LogLevel.Warning then heard = entry.Text end
            end
            Engine.Log.add_WrittenOnMainThread(hear)
            Engine.Log.Warning('late')
            Engine.Log.remove_WrittenOnMainThread(hear)
            Engine.Log.Warning('too late')
            """
        );
        Assert.Equal("late", Get<string>("heard"));
        // "late" is there twice, once as the warning and once as printed by the handler. The print
        // doesn't call the handler again, or the list would go on. "too late" comes after the
        // removal and is only logged.
        Assert.Equal(["late", "late", "too late"], Messages);
        Assert.Null(Get<object>("Engine.Log.add_Written or Engine.Log.remove_Written")); // They come on any thread.
    }

    [Fact]
    public void Components_are_found_by_the_names_of_their_classes()
    {
        SceneObject parent = new("Parent");
        SceneObject child = new("Child");
        // Only the child gets a LuaObject, so the searches below must go down from the parent,
        // while GetComponent must look at the parent alone and find nothing.
        child.Transform.SetParent(parent.Transform);
        child.AddComponent<LuaObject>();
        Table("_G")["parent"] = parent;
        Assert.Equal("Child", Get<string>("helper.GetComponentInChildren(parent, 'LuaObject').SceneObject.Name"));
        Assert.Equal("Child", Get<string>("helper.GetAllChild(parent)[0].SceneObject.Name"));
        Assert.Equal(1, Get<int>("helper.GetComponentsInChildren(parent, 'LuaObject').Length"));
        Assert.Null(Get<object>("helper.GetComponent(parent, 'LuaObject')"));
        // An unknown class name gives nil rather than an error or an empty array.
        Assert.Null(Get<object>("helper.GetComponentsInChildren(parent, 'NoSuchClass')"));
    }

    /// <summary>
    /// Functions get their arguments as one array p. For ObjectReduce that is the result so far,
    /// the key and the value, so the sum is 0 + 1 + 2 = 3; ArrayReduce gives 10 - 1 - 3 - 2 = 4.
    /// ObjectMap drops nil answers, but ObjectReduce carries them on. Passing error as the function
    /// proves that it isn't called for an empty array. A sort answer of 0.5 leaves the order as it
    /// was, and ArrayRemoveIf leaves the given list unchanged.
    /// </summary>
    [Theory]
    [InlineData("json.ObjectMap(pairs, function(p) if p[0] == 'b' then return p[1] end end)", "[2]")]
    [InlineData("json.ObjectPairs(pairs)", """[["a",1],["b",2]]""")]
    [InlineData("json.ObjectReduce(pairs, 0, function(p) return p[0] + p[2] end)", "3")]
    [InlineData("json.ObjectReduce(pairs, 0, function(p) if p[1] == 'a' then return 1 end end)", "nil")]
    [InlineData("json.ArrayFindIf(list, function() return true end)", "nil")]
    [InlineData("json.ArrayFindIf(list, function(p) return p[0] == pairs end)", """{"a":1,"b":2}""")]
    [InlineData("json.ArrayIndexOf(list, 3)", "0")]
    [InlineData("json.ArrayAllOf(json.NewJsonArray(), error)", "true")]
    [InlineData("json.ArrayAnyOf(json.NewJsonArray(), error)", "false")]
    [InlineData("json.ArrayReduce(numbers, 10, function(p) return p[0] - p[1] end)", "4")]
    [InlineData(
        "(function() json.ArraySortBy(numbers, function(p) return p[1] - p[0] end) return numbers end)()",
        "[3,2,1]"
    )]
    [InlineData("(function() json.ArraySortBy(numbers, function(p) return 0.5 end) return numbers end)()", "[1,3,2]")]
    [InlineData(
        "(function() json.ArrayRemoveIf(list, function() return true end) return list end)()",
        """[3,{"a":1,"b":2}]"""
    )]
    public void Json_values_are_worked_on_with_script_functions(string expression, string expected)
    {
        JsonObject pairs = (JsonObject)JsonText.Parse("""{"a":1,"b":2}""")!;
        Table("_G")["pairs"] = pairs;
        // The list holds the very object that scripts know as pairs, so that p[0] == pairs can
        // find it. The 3L must also equal the script's number 3.
        Table("_G")["list"] = new JsonArray([3L, pairs]);
        Table("_G")["numbers"] = JsonText.Parse("[1,3,2]");
        Assert.Equal(expected, Get<string>($"tostring({expression})"));
    }

    /// <summary>
    /// A missing answer is an error here and doesn't count as false or zero. Two numbers are
    /// needed, since sorting fewer would have nothing to compare. pcall returns the message second,
    /// hence select(2, ...).
    /// </summary>
    [Theory]
    [InlineData("ArrayFindIf")]
    [InlineData("ArrayAnyOf")]
    [InlineData("ArraySortBy")]
    public void A_function_that_forgets_its_answer_is_told(string operation)
    {
        Table("_G")["numbers"] = JsonText.Parse("[1,3]");
        Assert.Contains("got nil", Get<string>($"select(2, pcall(json.{operation}, numbers, function() end))"));
    }

    [Fact]
    public void Json_can_be_walked_and_grow_meanwhile()
    {
        // The element added during the first call is still visited, which gives x0 and then y1.
        // Adding only at index 0 lets the walk end.
        Run(
            """
            local list = json.NewJsonArray()
            json.ArrayInsert(list, 'x')
            seen = ''
            json.ArrayEach(list, function(element, index)
                seen = seen .. element .. index
                if index == 0 then json.ArrayInsert(list, 'y') end
            end)
            """
        );
        Assert.Equal("x0y1", Get<string>("seen"));
        Table("_G")["pairs"] = JsonText.Parse("""{"a":1,"b":2}""");
        Run(
            "seen = '' local each = json.GetEnumerator(pairs) while json.MoveNext(each) do seen = seen .. each.Current.Key .. each.Current.Value end"
        );
        Assert.Equal("a1b2", Get<string>("seen"));
    }
}
