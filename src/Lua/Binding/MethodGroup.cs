namespace Lua;

/// <summary>
/// All methods of one name, or all constructors. Each call uses the overload that fits its arguments best, counted from
/// <paramref name="first"/> on.
/// </summary>
internal sealed class MethodGroup(Binder binder, string name, Overload[] overloads, int first = 0)
{
    public int Run(LuaCall call)
    {
        var overload = overloads.Length == 1 ? overloads[0] : Choose(call) ?? throw NoneFits(call);
        return overload.Run(binder, call);
    }

    public Overload? Choose(LuaCall call)
    {
        Overload? best = null;
        int bestFit = Conversion.Misfit;
        foreach (var overload in overloads)
        {
            int fit = overload.Fit(binder, call);
            if (fit <= bestFit)
                continue;
            best = overload;
            bestFit = fit;
        }
        return best;
    }

    public LuaException NoneFits(LuaCall call)
    {
        var kinds = new List<string>();
        foreach (LuaValue argument in call.Arguments[first..])
            kinds.Add(Conversion.Describe(argument));
        IEnumerable<string> forms = overloads.Select(static overload => $"({overload.Form})").Distinct();
        string known = overloads.Length == 0 ? "" : $", only {string.Join(" or ", forms)}";
        return new LuaException($"no form of '{name}' takes ({string.Join(", ", kinds)}){known}");
    }
}
