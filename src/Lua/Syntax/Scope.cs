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

    /// <summary>Functions with "..." know a table "arg" too; it is made only for those that mention it.</summary>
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

    /// <summary>The place of an enclosing function's variable among those that this function takes along.</summary>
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
