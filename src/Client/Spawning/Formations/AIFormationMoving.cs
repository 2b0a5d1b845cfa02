using Engine;

/// <summary>Creates a target position for each unit of a group, in lines. The units themselves don't move.</summary>
public class AIFormationMoving : Component
{
    public enum FormationType
    {
        Rows,
        Columns,
    }

    public const string TargetName = "FormationTarget";

    private readonly List<Vantrels> ais = [];

    public FormationType formationType;

    /// <summary>How many units stand in a line.</summary>
    public int count = 1;
    public float unitSpacing = 1f;

    public void SetAIs(Vantrels[] units) => Lists.Refill(ais, units);

    /// <param name="stateName">Without effect.</param>
    public void SendAIsTo(Vector3 point, string stateName)
    {
        int lines = ais.Count / count;
        bool isRows = formationType == FormationType.Rows;
        (int down, int across) = isRows ? (count, lines) : (lines, count);
        for (int i = 0; i < ais.Count; i++)
        {
            (int line, int place) = (i / count, i % count);
            (int row, int column) = isRows ? (place, line) : (line, place);
            Vector3 corner = point + new Vector3(-(across - 1) * 0.5f, 0f, (down - 1) * 0.5f) * unitSpacing;
            new SceneObject(TargetName).Transform.Position = corner + new Vector3(column, 0f, -row) * unitSpacing;
        }
    }
}
