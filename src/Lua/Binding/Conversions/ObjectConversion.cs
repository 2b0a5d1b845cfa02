namespace Lua;

/// <summary>Where C# takes any object, it gets what <see cref="Binder.ToObject"/> makes of the value.</summary>
internal sealed class ObjectConversion : Conversion<object?>
{
    public override string Wanted => "value";

    public override int Fit(Binder binder, LuaValue value) => 1;

    public override bool TryRead(Binder binder, LuaValue value, out object? result)
    {
        result = binder.ToObject(value);
        return true;
    }

    public override LuaValue ToScript(Binder binder, object? value) => binder.ToScript(value);
}

internal sealed class ValueConversion : Conversion<LuaValue>
{
    public override string Wanted => "value";

    public override int Fit(Binder binder, LuaValue value) => 2;

    public override bool TryRead(Binder binder, LuaValue value, out LuaValue result)
    {
        result = value;
        return true;
    }

    public override LuaValue ToScript(Binder binder, LuaValue value) => value;
}

internal sealed class TableHandleConversion : Conversion<TableHandle?>
{
    public override string Wanted => "table";

    public override int Fit(Binder binder, LuaValue value) =>
        value.Kind switch
        {
            LuaKind.Table => Exact,
            LuaKind.Nil => 1,
            _ => Misfit,
        };

    public override bool TryRead(Binder binder, LuaValue value, out TableHandle? result)
    {
        result = value.AsTable is { } table ? new TableHandle(binder, table) : null;
        return result != null || value.IsNil;
    }

    public override LuaValue ToScript(Binder binder, TableHandle? value) => value?.Table;
}

internal sealed class FunctionHandleConversion : Conversion<FunctionHandle?>
{
    public override string Wanted => "function";

    public override int Fit(Binder binder, LuaValue value) =>
        value.Kind switch
        {
            // For a function that wraps a C# delegate, an overload that takes a delegate is better.
            LuaKind.Function => binder.OriginalOf(value.AsFunction!) == null ? Exact : 5,
            LuaKind.Nil => 1,
            _ => Misfit,
        };

    public override bool TryRead(Binder binder, LuaValue value, out FunctionHandle? result)
    {
        result = value.AsFunction is { } function ? new FunctionHandle(binder, function) : null;
        return result != null || value.IsNil;
    }

    public override LuaValue ToScript(Binder binder, FunctionHandle? value) => value?.Function;
}
