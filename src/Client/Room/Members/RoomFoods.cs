using Lockstep;

/// <summary>The food that lies in a room, by its kind.</summary>
public sealed class RoomFoods
{
    private static readonly List<Food> none = [];

    // In the order in which the kinds first came.
    private readonly OrderedDictionary<EFoodType, List<Food>> foods = [];
    private readonly List<Food> allfoodList = [];

    /// <summary>The next call fills the same list anew.</summary>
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

    public void Add(Food food)
    {
        SimulatedState.Touch("A member");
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

    /// <summary>The list of the food of one kind. Don't add to it.</summary>
    /// <param name="kind">None for all.</param>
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
