namespace Lua;

/// <summary>
/// Passes C# objects and the machine's own classes as they are, and value types as a copy. For an array or list, a
/// script may also pass a table; for a byte array, a string; for a type named to
/// <see cref="Binder.AcceptNumbers{T}"/>, a number.
/// </summary>
internal sealed class HostConversion<T> : Conversion<T?>
{
    private delegate bool TableReader(Binder binder, LuaTable table, out T? result);

    private static readonly TableReader? FromTable = FindTableReader();

    public static Func<double, T>? FromNumber { get; set; }

    public override string Wanted => typeof(T).Name;

    public override int Fit(Binder binder, LuaValue value)
    {
        if (value.IsNil)
            return typeof(T).IsValueType ? Misfit : 1;
        if (value.Content is T)
            return Exact - Distance(value.Content.GetType());
        // An overload for plain numbers wins, except that an integer one would lose a fraction.
        if (TakesNumber(value, out double number))
        {
            return !value.IsNumber ? 0
                : number == Math.Floor(number) ? Exact - 3
                : Exact - 2;
        }
        return TryRead(binder, value, out _) ? 2 : Misfit;
    }

    public override bool TryRead(Binder binder, LuaValue value, out T? result)
    {
        if (value.Content is T host)
        {
            result = host;
            return true;
        }
        if (value.Content is LuaString bytes && typeof(T) == typeof(byte[]))
        {
            result = (T)(object)bytes.ToArray();
            return true;
        }
        if (value.Content is LuaTable table && FromTable != null)
            return FromTable(binder, table, out result);
        if (TakesNumber(value, out double number))
        {
            result = FromNumber!(number);
            return true;
        }
        result = default;
        return value.IsNil && !typeof(T).IsValueType;
    }

    public override LuaValue ToScript(Binder binder, T? value) =>
        typeof(T).IsValueType ? LuaValue.FromObject(value) : binder.ToScript(value);

    public override string Explain(LuaValue value) =>
        FromNumber != null && value.TryGetNumber(out _) ? $"{Wanted} expected, got {value}" : base.Explain(value);

    /// <summary>What isn't a number, such as 0/0, is none of this type either; it would become 0 without a word.</summary>
    private static bool TakesNumber(LuaValue value, out double number)
    {
        number = 0;
        return FromNumber != null && value.TryGetNumber(out number) && !double.IsNaN(number);
    }

    /// <summary>The steps from a class up to this one, so that a call prefers the closest overload.</summary>
    private static int Distance(Type? type)
    {
        const int Farthest = Exact - 3;
        int distance = 0;
        while (type != typeof(T) && distance < Farthest)
        {
            type = type?.BaseType;
            distance++;
        }
        return distance;
    }

    private static TableReader? FindTableReader()
    {
        var element =
            typeof(T).IsSZArray ? typeof(T).GetElementType()
            : typeof(T).IsGenericType && typeof(T).GetGenericArguments() is [var argument] ? argument
            : null;
        if (element == null || element.IsByRefLike)
            return null;
        string reader =
            typeof(T).IsSZArray ? nameof(ReadArray)
            : typeof(T).IsAssignableFrom(typeof(List<>).MakeGenericType(element)) ? nameof(ReadList)
            : "";
        return reader == ""
            ? null
            : typeof(HostConversion<T>)
                .GetMethod(reader, System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic)!
                .MakeGenericMethod(element)
                .CreateDelegate<TableReader>();
    }

    private static bool ReadArray<TElement>(Binder binder, LuaTable table, out T? result)
    {
        var elements = new TElement[table.Length];
        result = (T)(object)elements;
        for (int i = 0; i < elements.Length; i++)
        {
            if (!Conversion<TElement>.Instance.TryRead(binder, table[i + 1], out elements[i]))
                return false;
        }
        return true;
    }

    private static bool ReadList<TElement>(Binder binder, LuaTable table, out T? result)
    {
        var elements = new List<TElement>(table.Length);
        result = (T)(object)elements;
        for (int i = 1; i <= table.Length; i++)
        {
            if (!Conversion<TElement>.Instance.TryRead(binder, table[i], out var element))
                return false;
            elements.Add(element);
        }
        return true;
    }
}
