/*
 * Exercises the data browser on a small page built from templates, with a sample script that fills
 * three tables. The constructor registers the assets, copies the page and steps the world once,
 * after which the browser has already answered the line in its console field. The tests then
 * choose rows or submit lines and read the labels. One test swaps the page for the real scene
 * "Data", because scrolling needs its layout.
 */
using Engine;

public class DataBrowserTests : ScriptTest
{
    /// <summary>
    /// The browser copies this template for each line of its lists; Rows below reads the same two
    /// labels, "Name" and "Value".
    /// </summary>
    private const string Row = """
        { "components": { "Button": {}, "Widget": {} },
          "children": [{ "name": "Name", "components": { "Label": {} } }, { "name": "Value", "components": { "Label": {} } }] }
        """;

    /// <summary>
    /// The paths starting with "/" refer to the children listed below, so a renamed child needs its
    /// path changed too.
    /// </summary>
    private const string Page = """
        {
          "name": "Page",
          "components": {
            "DataBrowser": {
              "script": "Sample", "row": "Row", "tables": "/Tables", "records": "/Records", "title": "/Title",
              "values": "/Values", "console": "/Console", "answer": "/Answer", "stand": "/Stand"
            }
          },
          "children": [
            { "name": "Tables", "components": { "Grid": {} } }, { "name": "Records", "components": { "Grid": {} } },
            { "name": "Title", "components": { "Label": {} } }, { "name": "Values", "components": { "Label": {} } },
            { "name": "Answer", "components": { "Label": {} } }, { "name": "Stand" },
            { "name": "Console", "components": { "Widget": {}, "InputField": { "text": "ItemDataManager.GetItemData(2)" } } }
          ]
        }
        """;

    /// <summary>
    /// Not readonly, since the test of long texts replaces it.
    /// </summary>
    private SceneObject page;

    public DataBrowserTests()
    {
        World.Types.Add(typeof(DataBrowser).Assembly);
        // The page refers to "Row" and "Sample" by name, and the puppet's record to "Pip", so all
        // three are added before the page is copied.
        World.Assets.Add("Row", Template.Read(World, Row));
        World.Assets.Add("Pip", Template.Read(World, """{ "name": "Pip" }"""));
        // The script also defines valueToString, which renders nested tables by their length. That
        // is where "{ 2 }" comes from in the test of script tables.
        const string Script = """
            ItemDataManager.Init { { itemID = 1, name = 'Potion' }, { itemID = 2, name = 'Crown' } }
            PuppetDataManager.Init { { puppetID = 7, name = 'Pip', prefab = 'Pip', hpOfOwner = 0.4 } }
            NpcDataManager.InitNpcData { { npcID = 3, name = 'Ann' } }
            function valueToString(table) return '{ ' .. #table .. ' }' end
            """;
        World.Assets.AddText("Sample", Script);
        page = Template.Read(World, Page).Copy();
        World.Step();
    }

    private string Text(string path) => page.FindChild(path)!.GetComponent<Label>()!.PlainText;

    /// <summary>
    /// Joins name and value without a gap: "Item2" is the table Item with 2 records, and "Potion1"
    /// is the record with the key 1.
    /// </summary>
    private string[] Rows(string list) =>
        [
            .. page.FindChild(list)!
                .GetComponent<Grid>()!
                .GetChildren()
                .Select(row =>
                    row.Find("Name")!.GetComponent<Label>()!.Text + row.Find("Value")!.GetComponent<Label>()!.Text
                ),
        ];

    private void Choose(string list, int row) =>
        page.FindChild(list)!.GetComponent<Grid>()!.GetChildren()[row].GetComponent<Button>()!.Clicked!();

    [Fact]
    public void Tables_lead_to_records_and_records_to_their_values()
    {
        string[] tables = Rows("Tables");
        // Sorted, because the order of the tables isn't part of the rule. For the same reason the
        // rows are chosen by looking up their index.
        Assert.Equal(["Item2", "Npc1", "Puppet1"], tables.Order());
        Assert.Equal(["Potion1", "Crown2"], Rows("Records"));
        // Nothing was chosen yet: the title comes from the console's initial line, which asks for
        // item 2.
        Assert.Equal(("Crown  2", "Crown  2"), (Text("Title"), Text("Answer")));

        Choose("Tables", Array.IndexOf(tables, "Puppet1"));
        Choose("Records", 0);
        // The weight was never set in the script, but it is listed with its default.
        Assert.Equal("puppetID  7\nprefab  Pip\nname  Pip\nhpOfOwner  0.4\nweight  Imm", Text("Values"));
        Assert.Equal("Pip(Clone)", page.FindChild("Stand")!.Transform.GetChild(0).SceneObject.Name);

        Choose("Tables", Array.IndexOf(tables, "Npc1"));
        Choose("Records", 0);
        // The step lets the puppet's figure disappear before the children are counted. An NPC row
        // has no prefab, so nothing takes its place.
        World.Step();
        Assert.Equal("npcID  3\nname  Ann", Text("Values"));
        Assert.Equal(0, page.FindChild("Stand")!.Transform.ChildCount);
        Assert.Empty(Logged);
    }

    /// <summary>
    /// The console shows an error of the line as its answer, under the chunk name "console", and
    /// nil as "none".
    /// </summary>
    [Theory]
    [InlineData("1 + 1", "2")]
    [InlineData("nil", "none")]
    [InlineData("ItemDataManager.GetItemData(1).name", "Potion")]
    [InlineData("oops()", "console:1: attempt to call global 'oops' (a nil value)")]
    public void The_console_answers(string line, string expected)
    {
        Ask(line);
        Assert.Equal(expected, Text("Answer"));
    }

    [Fact]
    public void A_table_of_scripts_is_shown_like_a_record()
    {
        Ask("{ 5, level = 0, kinds = { 'a', 'b' }, write = print }");
        Assert.Equal("1  5\nlevel  0\nkinds  { 2 }\nwrite  function", Text("Values"));
    }

    [Fact]
    public void Long_texts_can_be_scrolled()
    {
        page.Destroy();
        World.Open("Data");
        World.Step();
        page = World.Find("GUI")!;
        Ask("Heroes");
        World.Step();
        SceneObject list = page.FindChild("Record/List")!;
        // Remembered before scrolling, because a new answer must bring the list back to this
        // height.
        float top = list.Transform.LocalPosition.y;
        World.Input.MoveMouse(
            (Vector2)World.Ui.FindUiCamera(Layers.UI)!.Camera!.WorldToScreen(list.Transform.Position)
        );
        World.Input.TurnWheel(new(0f, -1f));
        World.Run(seconds: 1f);
        // One notch of the wheel moves the content up by about 80 units; the second of running
        // time lets the movement finish.
        Assert.InRange(list.Transform.LocalPosition.y, top + 70f, top + 90f);
        Ask("require('Server')");
        Assert.Equal(top, list.Transform.LocalPosition.y, 1f);
    }

    /// <summary>
    /// Sets the text and submits it directly, so the field needs neither focus nor key presses.
    /// </summary>
    private void Ask(string line)
    {
        var console = page.FindChild("Console")!.GetComponent<InputField>()!;
        console.Text = line;
        console.Submit();
    }
}
