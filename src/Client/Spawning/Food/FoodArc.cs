/// <summary>The jump of dropped food, down to the ground at height 0, without bounces.</summary>
internal sealed class FoodArc(Food food)
{
    private LootJump jump;

    public bool IsOver { get; private set; }

    /// <summary>Without a later <see cref="Start"/>, the food falls straight down.</summary>
    public void Reset()
    {
        jump = default;
        IsOver = false;
    }

    public void Start() => jump = LootJump.Begin(food);

    public void OnFixedUpdate()
    {
        food.transform3D.position += food.transform3D.TransformDirection(jump.Step());
        IsOver = jump.Height <= 0;
    }
}
