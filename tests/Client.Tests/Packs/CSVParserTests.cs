/*
 * Checks how CSVParser turns text into JSON rows and Lua tables. The first line names the columns;
 * for Lua, a column whose name begins with __types can also state their types.
 */
using KvPackSystem;
using Lua;

public class CSVParserTests : ScriptTest
{
    /// <summary>
    /// Rows with an empty first cell are dropped, cells beyond the last column too, and a short row
    /// simply lacks the rest.
    /// </summary>
    [Theory]
    [InlineData("id,name\r\n7,bob\r\n", """[{"id":7,"name":"bob"}]""")]
    [InlineData("x,y,z\n5,\"a,b\",\"\"", """[{"x":5,"y":"a,b","z":""}]""")]
    [InlineData("x\n\"say \"\"hi\"\"\"", """[{"x":"say \u0022\u0022hi"}]""")]
    [InlineData("a,b\n,skipped\n\n 5,2.5,too many\r1.5", """[{"a":5,"b":2.5},{"a":1.5}]""")]
    public void Tables_have_a_value_for_each_column(string text, string expected) =>
        Assert.Equal(JsonText.Write(JsonText.Parse(expected)), CSVParser.ParseInJson(text).ToString());

    /// <summary>
    /// Typed str, 7 stays text; 2.5 is no int, so n is missing; y has no type and becomes a number
    /// by its look.
    /// </summary>
    [Theory]
    [InlineData("id,name,__types:id-str;lv-int\r\n7,bob,,", "id='7' name='bob' __types:id-str;lv-int=''")]
    [InlineData("n,__types:n-int\n2.5,a\n,skipped\n 5,b", "__types:n-int='a'; n=5 __types:n-int='b'")]
    [InlineData("x,y,__types:x-float:and more\n2,0.5,", "x=2 y=0.5 __types:x-float:and more=''")]
    public void Scripts_get_columns_as_their_table_says(string text, string expected) =>
        Assert.Equal(
            expected,
            string.Join(
                "; ",
                CSVParser
                    .ParseInLua(text)
                    .Table.Entries.Select(row => string.Join(' ', row.Value.AsTable!.Entries.Select(Show)))
            )
        );

    /// <summary>
    /// Quotes mark text, so that '7' and 7 differ in the expected string.
    /// </summary>
    private static string Show((LuaValue Key, LuaValue Value) cell) =>
        $"{cell.Key}={(cell.Value.IsNumber ? cell.Value : $"'{cell.Value}'")}";
}
