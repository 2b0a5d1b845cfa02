/*
 * Builds a JSON tree of list rows and returns it as UTF-8 bytes. Make collects the rows, Row
 * derives its texts from the index alone, so each call gives the same data, and Part wraps one
 * value in a named child with a single component.
 */
using System.Text.Json.Nodes;

namespace Art;

/// <summary>Sample data: a list long enough to test how panels scroll.</summary>
public static class SampleRows
{
    private const int Count = 1000;
    private const int Height = 60;

    private static readonly string[] First =
    [
        "Brave",
        "Quick",
        "Silent",
        "Golden",
        "Lucky",
        "Stormy",
        "Tiny",
        "Mighty",
        "Clever",
        "Sleepy",
    ];
    private static readonly string[] Last = ["Fox", "Bear", "Owl", "Wolf", "Hare", "Lynx", "Crow"];
    private static readonly string[] Icons = ["Star", "Crown", "Shield", "Sword", "Heart", "Gem", "Fire"];

    public static byte[] Make()
    {
        var rows = new JsonArray();
        for (int i = 0; i < Count; i++)
            rows.Add(Row(i));
        return System.Text.Encoding.UTF8.GetBytes(
            new JsonObject { ["layer"] = "UI", ["children"] = rows }.ToJsonString()
        );
    }

    /// <summary>
    /// Positions mark the middle of each row and step down by Height: -30, -90, -150. The factors 3
    /// and 5 share no divisor with the 10 first and 7 last names, so a pair of names returns only
    /// after 70 rows; index 1 gives "2. Golden Lynx". Values fall from 37000 to 37 as the rank
    /// grows.
    /// </summary>
    private static JsonObject Row(int index) =>
        new()
        {
            ["template"] = "Ui/ListRow",
            ["name"] = $"Row {index + 1}",
            ["position"] = new JsonArray(0, -index * Height - Height / 2, 0),
            ["children"] = new JsonArray(
                Part("Icon", "Sprite", "spriteName", index < 3 ? "Crown" : Icons[index * 5 % Icons.Length]),
                Part(
                    "Name",
                    "Label",
                    "text",
                    $"{index + 1}. {First[index * 3 % First.Length]} {Last[index * 5 % Last.Length]}"
                ),
                Part("Value", "Label", "text", $"{(Count - index) * 37}")
            ),
        };

    private static JsonObject Part(string name, string component, string field, string value) =>
        new()
        {
            ["name"] = name,
            ["components"] = new JsonObject { [component] = new JsonObject { [field] = value } },
        };
}
