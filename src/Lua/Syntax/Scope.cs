namespace Lua;

/// <summary>The names that are known at one place of a function under parse.</summary>
internal sealed class Scope(FunctionExpression function, Scope? outside)
{
    private readonly List<Variable> visible = [];
    private Variable? hiddenArgTable;

    public readonly FunctionExpression Function = function;
    public readonly Scope? Outside = outside;

    /// <summary>How many loops surround the place.</summary>
    public int LoopDepth;

    public int VisibleCount => visible.Count;

    public void Show(Variable variable) => visible.Add(variable);

    public void HideFrom(int count) => visible.RemoveRange(count, visible.Count - count);

    /// <summary>Finds out what a name means here: a local variable, one of an enclosing function, or a global.</summary>
    public Expression Resolve(LuaString name)
    {
        if (FindVisible(name) is { } local)
        {
            Use(local);
            return new LocalExpression(local);
        }
        for (var scope = Outside; scope != null; scope = scope.Outside)
        {
            if (scope.FindVisible(name) is not { } variable)
                continue;
            scope.Use(variable);
            variable.IsShared = true;
            return new OuterExpression(TakeAlong(variable, scope));
        }
        return new GlobalExpression(name);
    }

    private void Use(Variable local)
    {
        if (local == hiddenArgTable)
            Function.ArgTable = local;
    }

    /// <summary>Functions with "..." know a table "arg" too; it is made only for those that mention it.</summary>
    public void ShowArgTable(LuaString name)
    {
        hiddenArgTable = new Variable(name);
        Show(hiddenArgTable);
    }

    private Variable? FindVisible(LuaString name)
    {
        for (int i = visible.Count - 1; i >= 0; i--)
        {
            if (visible[i].Name.Equals(name))
                return visible[i];
        }
        return null;
    }

    /// <summary>The place of an enclosing function's variable among those that this function takes along.</summary>
    private int TakeAlong(Variable variable, Scope home)
    {
        int known = Function.Outer.FindIndex(outer => outer.Variable == variable);
        if (known >= 0)
            return known;
        bool isLocalThere = Outside == home;
        int outerIndex = isLocalThere ? 0 : Outside!.TakeAlong(variable, home);
        Function.Outer.Add((variable, isLocalThere, outerIndex));
        return Function.Outer.Count - 1;
    }
}
