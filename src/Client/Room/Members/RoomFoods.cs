using Lockstep;

/// <summary>The food in a room, by type.</summary>
public sealed class RoomFoods
{
    private static readonly List<Food> none = [];

    // In the order of the types' first use.
    private readonly OrderedDictionary<EFoodType, List<Food>> foods = [];
    private readonly List<Food> allfoodList = [];

    /// <summary>All food. Each call refills the same list.</summary>
    public List<Food> All
    {
        get
        {
            allfoodList.Clear();
            foreach (List<Food> kind in foods.Values)
                allfoodList.AddRange(kind);
            return allfoodList;
        }
    }

    /// <summary>False hides the food, also what is added later.</summary>
    internal bool AreShown
    {
        get;
        set
        {
            field = value;
            foreach (Food food in All)
                food.EnableRender(value);
        }
    } = true;

    public void Add(Food food)
    {
        SimulatedState.Touch("A member");
        if (!AreShown)
            food.EnableRender(false);
        if (food.foodType == EFoodType.None)
            return;
        if (!foods.TryGetValue(food.foodType, out List<Food>? kind))
            foods.Add(food.foodType, kind = []);
        kind.Add(food);
    }

    public void Remove(Food food)
    {
        SimulatedState.Touch("A member");
        foods.GetValueOrDefault(food.foodType)?.Remove(food);
    }

    /// <summary>The list of one type of food. Don't change it.</summary>
    /// <param name="kind">None for all food.</param>
    public List<Food> Get(EFoodType kind) => kind == EFoodType.None ? All : foods.GetValueOrDefault(kind, none);

    public Food? Find(int networkID) => All.Find(food => food.GetNetWorkID() == networkID);

    public void Sort(Comparison<Food> comparison)
    {
        SimulatedState.Touch("A member");
        var order = Comparer<Food>.Create(comparison);
        foreach (List<Food> kind in foods.Values)
            Lists.Refill(kind, [.. kind.Order(order)]);
    }

    public void SortByNetworkID() => Sort(static (left, right) => left.GetNetWorkID().CompareTo(right.GetNetWorkID()));
}
