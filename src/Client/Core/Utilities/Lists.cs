using Engine;

/// <summary>Lists and arrays. No extension methods: the framework's own of these names mean something else.</summary>
public static class Lists
{
    /// <summary>Compares the elements by their sort order. False for a null array.</summary>
    public static bool Contains<T>(T[]? array, T e)
        where T : IComparable<T>
    {
        foreach (T element in array ?? [])
        {
            if (Comparer<T>.Default.Compare(element, e) == 0)
                return true;
        }
        return false;
    }

    public static bool ContainsElement<T>(T[]? array, T e) => array != null && Array.IndexOf(array, e) >= 0;

    /// <summary>A destroyed element counts as an absent one.</summary>
    public static bool ContainsObject<T>(T[]? array, T? e)
        where T : EngineObject => Array.Exists(array ?? [], element => element.OrNone() == e.OrNone());

    /// <summary>Adds all elements to a list of a wider type.</summary>
    public static void GetElements<CurrentType, ExpectType>(List<CurrentType> source, List<ExpectType> destination)
        where CurrentType : ExpectType
    {
        foreach (CurrentType element in source)
            destination.Add(element);
    }

    public static void Refill<T>(List<T> list, IEnumerable<T> sequence)
    {
        list.Clear();
        list.AddRange(sequence);
    }

    /// <summary>
    /// Moves the smallest elements to the front, as many as asked for, or sorts the whole list. The order of equal
    /// elements depends on the exact exchanges, so every client must make the same ones.
    /// </summary>
    public static void BubbleSort<T>(List<T> list, Comparison<T> comparison, int bubbleCount = 0)
    {
        if (bubbleCount < 1 || bubbleCount >= list.Count)
            bubbleCount = list.Count - 1;
        for (int i = 0; i < bubbleCount; i++)
        {
            for (int j = i + 1; j < list.Count; j++)
            {
                if (comparison(list[i], list[j]) > 0)
                    (list[i], list[j]) = (list[j], list[i]);
            }
        }
    }

    /// <summary>Uses this client's own random numbers, not the simulation's.</summary>
    public static void Shuffle<T>(List<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            int other = System.Random.Shared.Next(list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }
}
