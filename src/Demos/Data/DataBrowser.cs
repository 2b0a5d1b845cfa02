/*
 * Leads from tables to records to the details of one record, each list filling the next when a row
 * is clicked. OnStart runs the script first, because the list of tables is built from what it
 * loaded. Fill builds both lists from the same row template and gives each row its own action. The
 * console takes a second way to the same details: Run evaluates an expression and, depending on
 * the result, opens a record, a script table or just a line of text.
 */
using Engine;
using KvPackSystem;
using Lua;

/// <summary>
/// Shows the tables that scripts loaded: their records, the values of a record, and its figure if it has one. Also runs
/// a line of script.
/// </summary>
public sealed class DataBrowser : Component
{
    /// <summary>The script that loads the tables.</summary>
    public string script = "";

    // The parents of the rows, and their template with the labels "Name" and "Value".
    public Grid? tables;
    public Grid? records;
    public SceneObject? row;

    public Label? title;
    public Label? values;
    public InputField? console;
    public Label? answer;

    /// <summary>The parent of the figure.</summary>
    public Transform? stand;

    private SceneObject? figure;

    protected override void OnStart()
    {
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        // Tables without records are left out. The list is filled only here, so it doesn't follow
        // later changes made from the console.
        Fill(
            tables!,
            DataTable.All.Where(table => table.Records.Count > 0),
            table => (RecordText.NameOf(table.RecordType), $"{table.Records.Count}"),
            Open
        );
        console!.Submitted = field => Run(scripts, field.Text);
        // Runs the text that the field already holds, so an answer shows from the start.
        console.Submit();
    }

    private void Run(LuaManager scripts, string expression)
    {
        try
        {
            // The prefix turns the input into an expression whose value comes back. Input that
            // can't follow "return", such as an assignment, ends in the catch below and shows as
            // red text.
            object? result = scripts.DoString<object>("return " + expression, "=console");
            // The result's type decides whether it is a record, so this comes before the check for
            // a script table. A nil result has no type, matches no table and is written as plain
            // text.
            if (DataTable.All.FirstOrDefault(table => table.RecordType == result?.GetType()) is { } table)
            {
                Open(table);
                Show(result!);
                answer!.Text = title!.Text;
            }
            else if (result is TableHandle own && own.Entries.Any())
            {
                Show(expression, RecordText.Describe(own), prefab: "");
                answer!.Text = title!.Text;
            }
            else
            {
                // Empty script tables end here too. The heading, values and figure of the last
                // record stay.
                answer!.Text = RecordText.Write(result);
            }
        }
        catch (LuaException error)
        {
            answer!.Text = $"[D63E45]{error.Value}[-]";
        }
    }

    private void Open(DataTable table) => Fill(records!, table.Records, RecordText.Summarize, Show);

    private void Show(object record)
    {
        (string name, string key) = RecordText.Summarize(record);
        Show(
            $"{World.Localization.Get(name)}  [B06A2C]{key}[-]",
            RecordText.Describe(record),
            RecordText.Find(record, "prefab") as string ?? ""
        );
    }

    /// <param name="prefab">The template of the figure; empty for none.</param>
    private void Show(string heading, string text, string prefab)
    {
        title!.Text = heading;
        values!.Text = text;
        ScrollUp(values);
        // The old figure goes even if the new record has none, so a figure never stands beside
        // another record's values.
        figure.OrNone()?.Destroy();
        figure = prefab == "" ? null : World.Assets.Find<SceneObject>(prefab)?.Copy(stand!);
    }

    private void Fill<T>(Grid list, IEnumerable<T> items, Func<T, (string Name, string Value)> write, Action<T> choose)
    {
        foreach (Transform old in list.GetChildren())
            old.SceneObject.Destroy();
        // Each pass has its own item, so every button keeps the one it was made for.
        foreach (T item in items)
        {
            SceneObject line = row!.Copy(list.Transform);
            (string name, string value) = write(item);
            line.FindChild("Name")!.GetComponent<Label>()!.Key = name;
            line.FindChild("Value")!.GetComponent<Label>()!.Text = value;
            line.GetComponent<Button>()!.Clicked = () => choose(item);
        }
        list.Reposition();
        ScrollUp(list);
    }

    private static void ScrollUp(Component content) =>
        content.SceneObject.GetComponentInParent<ScrollView>()?.ResetPosition();
}
