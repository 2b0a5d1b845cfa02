/*
 * Pins down the rules by which TableHandle turns Lua values into C# ones. Table, from the base
 * class, evaluates a Lua expression and returns its handle, on which the tests call the typed
 * getters. An absent key yields a default, whereas a present value of the wrong kind throws an
 * error. TryGetValue is there for callers who must tell the two apart. The last tests cover walks
 * over arrays and the ScriptHelp functions, some of which depend on functions that a script has to
 * define first.
 */
using Lockstep.Math;
using Lua;

/// <summary>How values of script tables are converted to C# types.</summary>
public class TableGetterTests : ScriptTest
{
    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2, but 3.5 becomes 4. Text is parsed with the
    /// blanks around it ignored, and an absent cell reads as 0.
    /// </summary>
    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("3.5", 4)]
    [InlineData("-2.5", -2)]
    [InlineData("' -12 '", -12)]
    [InlineData("true", 1)]
    [InlineData("nil", 0)]
    public void A_whole_number_is_the_nearest_one(string cell, int expected) =>
        Assert.Equal(expected, Table($"{{ cell = {cell} }}").GetInt("cell"));

    /// <summary>
    /// 2147483648 is one more than the largest int. The message begins with the key, so that an
    /// author can find the cell.
    /// </summary>
    [Theory]
    [InlineData("2147483648", typeof(OverflowException))]
    [InlineData("'12a'", typeof(FormatException))]
    [InlineData("{}", typeof(InvalidCastException))]
    [InlineData("print", typeof(InvalidCastException))]
    public void What_is_no_number_is_an_error_that_names_the_key(string cell, Type error)
    {
        TableHandle table = Table($"{{ cell = {cell} }}");
        Assert.StartsWith("cell: ", Assert.Throws(error, () => table.GetInt("cell")).Message);
    }

    /// <summary>
    /// Lua numbers are doubles here, yet 1001 gets no decimal point, and 1/3 is cut to fifteen
    /// digits.
    /// </summary>
    [Theory]
    [InlineData("1001", "1001")]
    [InlineData("0.5", "0.5")]
    [InlineData("1/3", "0.333333333333333")]
    [InlineData("true", "True")]
    [InlineData("'勇者'", "勇者")]
    [InlineData("nil", "")]
    public void Every_value_has_a_text(string cell, string expected) =>
        Assert.Equal(expected, Table($"{{ cell = {cell} }}").GetString("cell"));

    [Fact]
    public void Other_types_read_alike()
    {
        TableHandle table = Table("{ raw = 500, yes = 'TRUE', two = 2, half = '0.5', far = 2^40 }");
        // A number is taken as the raw value of the fixed-point type: 500 means FromRaw(500), not
        // five hundred.
        Assert.Equal(LFloat.FromRaw(500), table.GetLFloat("raw"));
        Assert.True(table.GetBoolean("yes") && table.GetBoolean("two") && !table.GetBoolean("none"));
        Assert.Equal(0.5f, table.GetFloat("half"));
        Assert.Equal(1L << 40, table.GetLong("far"));
        Assert.Empty(Logged);
    }

    [Fact]
    public void Objects_of_the_client_come_back_unchanged()
    {
        TableHandle table = Table("{ wrong = 1 }");
        var place = new LVector3(1, 2, 3);
        table["place"] = place;
        Assert.Equal(place, table.GetLVector3("place"));
        // Absent keys give the neutral value of each type: zero for a vector, identity for a
        // rotation. A number in place of a vector throws.
        Assert.Equal(LVector3.zero, table.GetLVector3("none"));
        Assert.Equal(LQuaternion.identity, table.GetLQuaternion("none"));
        Assert.Throws<InvalidCastException>(() => table.GetLVector3("wrong"));
    }

    [Fact]
    public void Presence_is_told_apart_from_a_value()
    {
        // "inherited" is reachable only through the metatable's __index, and it counts as present.
        TableHandle table = Table("setmetatable({ zero = 0, rows = {} }, { __index = { inherited = 7 } })");
        Assert.True(table.TryGetValue("zero", out int zero) && zero == 0);
        Assert.True(table.TryGetValue("inherited", out string seven) && seven == "7");
        Assert.False(table.TryGetValue("none", out float _));
        Assert.True(table.TryGetValue("rows", out TableHandle? rows) && rows != null);
        // The key exists, so the result is true, but its value is a number and no table, so the
        // handle is null. Callers have to check both.
        Assert.True(table.TryGetValue("zero", out TableHandle? none) && none == null);

        table.SetFloat("zero", 1.5f);
        // SetFloat changes existing keys only; "none" must not be created.
        table.SetFloat("none", 1.5f);
        Assert.Equal((1.5f, false), (table.GetFloat("zero"), table.ContainsKey("none")));
    }

    [Fact]
    public void A_walk_covers_the_elements_that_were_there_at_its_start()
    {
        TableHandle table = Table("{ 10, 20, 30, name = 'x' }");
        var walked = new List<double>();
        foreach (double element in table.GetArrayEnumerator<double>())
        {
            walked.Add(element);
            // Each turn lengthens the array. If the walk looked at the current length, it would
            // never end.
            table.Table.Append(99);
        }
        Assert.Equal([10, 20, 30], walked);
        Assert.Equal("b", Table("{ 'a', 'b', 'bb' }").ArrayFindIf<string>(text => text.StartsWith('b')));
        Assert.Null(Table("{ 'a' }").ArrayFindIf<string>(text => text == "b"));
        // ToList forces the walk inside the lambda, where the failing conversion of 'a' is
        // expected.
        Assert.Throws<InvalidCastException>(() => Table("{ 'a' }").GetArrayEnumerator<double>().ToList());
    }

    [Fact]
    public void Scripts_help_with_whole_tables()
    {
        TableHandle table = Table("{ 1, 2 }");
        // ToJson relies on the script function jsonEncode and throws until one is defined.
        Assert.Throws<InvalidOperationException>(() => ScriptHelp.ToJson(table));
        Run("function jsonEncode(t) return require('cjson').encode(t) end");
        Run("function jsonDecode(text) return require('cjson.safe').decode(text) end");
        Assert.Equal("[1,2]", ScriptHelp.ToJson(table));
        Assert.Equal(3, ScriptHelp.ToLuaTable("""{"a":3}""")!.GetInt("a"));
        // "3" is valid JSON but decodes to a number, and only a table gives a handle.
        Assert.Null(ScriptHelp.ToLuaTable("3"));
    }

    [Fact]
    public void The_client_can_tell_where_the_scripts_are()
    {
        string? where = null;
        // The Lua function calls back into C#, so that Stack is asked while a script is running
        // and has a line to report.
        var tell = (FunctionHandle)Table("{ function(callback) callback() end }")[1]!;
        tell.Call((Action)(() => where = ScriptHelp.Stack()));
        Assert.Contains("test.lua:1", where);
        Assert.Equal(0, ScriptHelp.NewTable(4, 4).Length);
    }
}
