namespace Lua;

/// <summary>
/// Builds the tables of constructors that hold constants only. Large data tables load several times as fast that way.
/// </summary>
internal static class ConstantTable
{
    /// <summary>The table, or null if something in it has to be computed.</summary>
    public static ConstantTableExpression? TryBuild(ReadOnlySpan<TableItem> items, int listLength)
    {
        if (items.Length == 0)
            return null;
        foreach (var item in items)
        {
            if (!IsConstant(item.Value) || item.Key is not (null or ConstantExpression { Value.IsNil: false }))
                return null;
        }

        // Fills the table in the same steps as the generated code would, so that sizes and order are the same.
        var table = new LuaTable(LuaTable.ReservedSize(listLength), LuaTable.ReservedSize(items.Length - listLength));
        var waiting = new LuaValue[Math.Min(listLength, CodeGenerator.ItemsAtOnce)];
        int stored = 0;
        int count = 0;
        int itemCount = items.Length;
        foreach (var (key, value) in items)
        {
            if (value is ConstantTableExpression inner)
                itemCount += inner.ItemCount;
            if (key is ConstantExpression constant)
            {
                table.Set(constant.Value, ValueOf(value));
                continue;
            }
            waiting[count++] = ValueOf(value);
            if (count < waiting.Length)
                continue;
            table.SetItems(stored, waiting);
            stored += count;
            count = 0;
        }
        table.SetItems(stored, waiting.AsSpan(0, count));
        return new ConstantTableExpression(table, itemCount);
    }

    private static bool IsConstant(Expression expression) =>
        expression is ConstantExpression or ConstantTableExpression;

    private static LuaValue ValueOf(Expression expression) =>
        expression is ConstantTableExpression inner ? inner.Table : ((ConstantExpression)expression).Value;
}
