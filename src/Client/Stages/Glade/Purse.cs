using Engine;

/// <summary>Shows the gold that the scripts count. The coin grows for a moment when it changes.</summary>
public class Purse : Component
{
    private const float Swollen = 1.5f;
    private const float CalmingSpeed = 7f;

    private float size = 1f;

    public Label? amount;
    public Transform? coin;

    protected override void OnCreated() => this.Listen<double>(MessengerEvents.ON_GOLD_CHANGED, Show);

    protected override void OnFrame()
    {
        if (size == 1f)
            return;
        size = Mathf.MoveTowards(size, 1f, World.Clock.Delta * CalmingSpeed * (Swollen - 1f));
        coin?.LocalScale = Vector3.One * size;
    }

    private void Show(double gold)
    {
        amount?.Text = $"{gold}";
        size = Swollen;
    }
}
