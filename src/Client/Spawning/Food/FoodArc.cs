/// <summary>How food jumps aside when it is dropped, down to the ground at height 0. It doesn't bounce.</summary>
internal sealed class FoodArc(Food food)
{
    private LootJump jump;

    public bool IsOver { get; private set; }

    /// <summary>Food that nobody drops, but which jumps all the same, falls down where it is.</summary>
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
