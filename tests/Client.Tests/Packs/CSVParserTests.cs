using KvPackSystem;

public class CSVParserTests
{
    [Theory]
    [InlineData("id,name\r\n7,bob\r\n", """[{"id":7,"name":"bob"}]""")]
    [InlineData("x,y,z\n5,\"a,b\",\"\"", """[{"x":5,"y":"a,b","z":""}]""")]
    [InlineData("x\n\"say \"\"hi\"\"\"", """[{"x":"say \u0022\u0022hi"}]""")]
    [InlineData("a,b\n,skipped\n\n 5,2.5,too many\r1.5", """[{"a":5,"b":2.5},{"a":1.5}]""")]
    public void Tables_have_a_value_for_each_column(string text, string expected) =>
        Assert.Equal(JsonText.Write(JsonText.Parse(expected)), CSVParser.ParseInJson(text).ToString());
}
