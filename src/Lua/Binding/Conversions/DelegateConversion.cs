namespace Lua;

internal sealed class DelegateConversion<T> : Conversion<T?>
    where T : Delegate
{
    public override string Wanted => "function";

    public override int Fit(Binder binder, LuaValue value) =>
        value.Kind switch
        {
            LuaKind.Function => binder.OriginalOf(value.AsFunction!) is T ? Exact + 1 : Exact - 1,
            LuaKind.Nil => 1,
            _ => Misfit,
        };

    public override bool TryRead(Binder binder, LuaValue value, out T? result)
    {
        result = value.AsFunction is { } function ? binder.ToDelegate<T>(function) : null;
        return result != null || value.IsNil;
    }

    public override LuaValue ToScript(Binder binder, T? value) => value == null ? default : binder.ToFunction(value);
}
