using Engine;

/// <summary>Shows the latest lines of a log below each other, the newest at the top.</summary>
public class LogView : Component
{
    private const int MaxLines = 200;

    private readonly Queue<Label> lines = [];

    /// <summary>The label that all lines are copied from.</summary>
    public Label? line;

    public void Add(string text, Color color)
    {
        if (!line.IsAlive())
            return;
        Label shown = lines.Count < MaxLines ? MakeLine(line) : lines.Dequeue();
        lines.Enqueue(shown);
        shown.Text = text;
        shown.Color = color;
        shown.Transform.SiblingIndex = 0;
        shown.SceneObject.GetComponentInParent<Table>()?.RepositionLater();
    }

    protected override void OnCreated() => line.OrNone()?.SceneObject.SetActive(false);

    private static Label MakeLine(Label line)
    {
        SceneObject made = line.SceneObject.Copy(line.Transform.Parent);
        made.SetActive(true);
        return made.GetComponent<Label>()!;
    }
}
