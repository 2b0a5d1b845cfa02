using Engine;

/// <summary>Shows who is capturing a rune, and the progress. Parts that its template lacks are left out.</summary>
internal sealed class RuneRing(Food food)
{
    /// <summary>Grows with the progress until it fills the zone.</summary>
    private Transform? timeRange;
    private Transform? pickRange;
    private LineRenderer? line;

    public void Find()
    {
        timeRange = food.Transform.Find("TimeRange");
        pickRange = food.Transform.Find("PickRange");
    }

    public void Reset()
    {
        line = food.SceneObject.GetOrAddComponent<LineRenderer>();
        Hide();
    }

    public void Hide()
    {
        timeRange.OrNone()?.SceneObject.SetActive(false);
        pickRange.OrNone()?.SceneObject.SetActive(false);
        line.OrNone()?.Enabled = false;
    }

    /// <param name="share">The progress, 0 to 1.</param>
    public void Show(Player player, float share)
    {
        float width = 2f * food.detectionRadius.ToFloat();
        Show(timeRange.OrNone(), width * share);
        Show(pickRange.OrNone(), width);
        if (!line.IsAlive())
            return;
        line.Enabled = true;
        if (line.Points.Length != 2)
            line.Points = new Vector3[2];
        line.Points[0] = food.Transform.Position;
        line.Points[1] = player.Transform.Position;
    }

    /// <summary>Shows a ring with a width in world units, whatever the food's scale.</summary>
    private static void Show(Transform? range, float width)
    {
        if (range?.Parent is not { } parent)
            return;
        Vector3 scale = parent.LossyScale;
        range.LocalScale = new(width / scale.x, 1f / scale.y, width / scale.z);
        range.SceneObject.SetActive(true);
    }
}
