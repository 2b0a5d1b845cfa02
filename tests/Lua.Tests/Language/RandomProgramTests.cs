using System.Text;

/// <summary>The same script must print the same text as in the reference.</summary>
public class RandomProgramTests
{
    private const int Programs = 1000;

    /// <summary>Runs one program after another with globals of its own, and shows how each one ended.</summary>
    private const string Driver = """
        local function run(number, source)
          print("program " .. number)
          local chunk, message = loadstring(source, "=p")
          if not chunk then print("syntax", message) return end
          setfenv(chunk, setmetatable({}, { __index = _G }))
          local ok, message = pcall(chunk)
          if not ok then print("error", message) end
        end

        """;

    [OracleFact]
    public void Random_programs_agree_with_the_reference()
    {
        var script = new StringBuilder(Driver);
        for (int seed = 1; seed <= Programs; seed++)
            script.Append($"run({seed}, [==[\n{ProgramGenerator.Generate(seed)}]==])\n");

        string[] expected = Oracle.Run(script.ToString()).Split("program ");
        string[] actual = Oracle.RunOurs(script.ToString()).Split("program ");

        Assert.Equal(Programs + 1, expected.Length);
        for (int i = 1; i <= Programs; i++)
        {
            var lines = expected[i].Split('\n').Zip(actual[i].Split('\n'));
            var (wanted, got) = lines.FirstOrDefault(line => line.First != line.Second);
            Assert.True(wanted == got, $"{ProgramGenerator.Generate(i)}\nexpected: {wanted}\nactual:   {got}");
        }
    }
}
