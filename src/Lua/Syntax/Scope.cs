namespace Lua;

/// <summary>The variables in scope at the current position of a function being parsed.</summary>
internal sealed class Scope(FunctionExpression function, Scope? outside)
{
    private readonly List<Variable> visible = [];
    private Variable? hiddenArgTable;

    public readonly FunctionExpression Function = function;
    public readonly Scope? Outside = outside;

    /// <summary>How many loops surround the place.</summary>
    public int LoopDepth;

    public int VisibleCount => visible.Count;

    public void Declare(Variable variable) => visible.Add(variable);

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
            return new UpvalueExpression(FindOrAddUpvalue(variable, scope));
        }
        return new GlobalExpression(name);
    }

    private void Use(Variable local)
    {
        if (local == hiddenArgTable)
            Function.ArgTable = local;
    }

    /// <summary>Declares the table "arg" of functions with "..."; created only where it is used.</summary>
    public void DeclareArgTable(LuaString name)
    {
        hiddenArgTable = new Variable(name);
        Declare(hiddenArgTable);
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

    /// <summary>The index of an enclosing function's variable among the captured ones; adds it if needed.</summary>
    private int FindOrAddUpvalue(Variable variable, Scope home)
    {
        int known = Function.Upvalues.FindIndex(upvalue => upvalue.Variable == variable);
        if (known >= 0)
            return known;
        bool isLocalThere = Outside == home;
        int upvalueIndex = isLocalThere ? 0 : Outside!.FindOrAddUpvalue(variable, home);
        Function.Upvalues.Add((variable, isLocalThere, upvalueIndex));
        return Function.Upvalues.Count - 1;
    }
}
