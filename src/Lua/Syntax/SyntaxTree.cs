namespace Lua;

/// <summary>A local variable as the parser knows it.</summary>
internal sealed class Variable(LuaString name)
{
    public readonly LuaString Name = name;

    /// <summary>Whether inner functions use it, which makes it a shared one.</summary>
    public bool IsShared;

    /// <summary>The register that the code generator gave to the variable.</summary>
    public int Register;
}

internal enum Operator : byte
{
    None,
    Add,
    Subtract,
    Multiply,
    Divide,
    Modulo,
    Power,
    Concat,
    Equal,
    NotEqual,
    Less,
    LessOrEqual,
    Greater,
    GreaterOrEqual,
    And,
    Or,
}

/// <summary>A piece of source that has a value. Its line is the one that errors name.</summary>
internal abstract class Expression
{
    public int Line;
}

internal sealed class ConstantExpression(LuaValue value) : Expression
{
    public readonly LuaValue Value = value;
}

internal sealed class VarargsExpression : Expression;

internal sealed class LocalExpression(Variable variable) : Expression
{
    public readonly Variable Variable = variable;
}

/// <summary>A variable of an enclosing function.</summary>
internal sealed class UpvalueExpression(int index) : Expression
{
    public readonly int Index = index;
}

internal sealed class GlobalExpression(LuaString name) : Expression
{
    public readonly LuaString Name = name;
}

internal sealed class IndexExpression(Expression target, Expression key) : Expression
{
    public readonly Expression Target = target;
    public readonly Expression Key = key;
}

internal sealed class CallExpression(Expression target, LuaString? method, List<Expression> arguments) : Expression
{
    /// <summary>The function, or the object whose method is called.</summary>
    public readonly Expression Target = target;
    public readonly LuaString? Method = method;
    public readonly List<Expression> Arguments = arguments;
}

/// <summary>An expression in parentheses, which cuts several values to one and can't be assigned to.</summary>
internal sealed class GroupExpression(Expression inner) : Expression
{
    public readonly Expression Inner = inner;
}

internal sealed class UnaryExpression(Token sign, Expression operand) : Expression
{
    public readonly Token Sign = sign;
    public readonly Expression Operand = operand;
}

internal sealed class BinaryExpression(Operator sign, Expression left, Expression right) : Expression
{
    public readonly Operator Operator = sign;
    public readonly Expression Left = left;
    public readonly Expression Right = right;
}

/// <summary>A whole chain of <c>..</c>, which is joined in one go.</summary>
internal sealed class ConcatExpression(List<Expression> parts) : Expression
{
    public readonly List<Expression> Parts = parts;
}

/// <summary>A table constructor without anything to compute: the machine copies the ready table.</summary>
internal sealed class ConstantTableExpression(LuaTable table, int itemCount) : Expression
{
    public readonly LuaTable Table = table;

    /// <summary>All items, those of inner tables included.</summary>
    public readonly int ItemCount = itemCount;
}

internal sealed class TableExpression(TableItem[] items, int listLength) : Expression
{
    public readonly TableItem[] Items = items;
    public readonly int ListLength = listLength;
}

/// <summary>An entry of a table constructor; without a key, the next one of the list.</summary>
internal readonly record struct TableItem(Expression? Key, Expression Value);

internal sealed class FunctionExpression(FunctionExpression? parent, int firstLine) : Expression
{
    public readonly FunctionExpression? Parent = parent;
    public readonly int FirstLine = firstLine;
    public int LastLine;
    public readonly List<Variable> Parameters = [];
    public bool IsVararg;

    public bool UsesVarargs;

    /// <summary>The hidden variable with a table of the extra arguments, if the function mentions it.</summary>
    public Variable? ArgTable;

    public List<Statement> Body = [];

    /// <summary>The variables of enclosing functions that this one uses, in order of their first use.</summary>
    public readonly List<(Variable Variable, bool IsLocalThere, int UpvalueIndex)> Upvalues = [];
}

internal abstract class Statement
{
    public int Line;
}

internal sealed class LocalStatement(List<Variable> variables, List<Expression> values) : Statement
{
    public readonly List<Variable> Variables = variables;
    public readonly List<Expression> Values = values;
}

internal sealed class LocalFunctionStatement(Variable variable, FunctionExpression function) : Statement
{
    public readonly Variable Variable = variable;
    public readonly FunctionExpression Function = function;
}

internal sealed class AssignStatement(List<Expression> targets, List<Expression> values) : Statement
{
    public readonly List<Expression> Targets = targets;
    public readonly List<Expression> Values = values;
}

internal sealed class CallStatement(CallExpression call) : Statement
{
    public readonly CallExpression Call = call;
}

internal sealed class BlockStatement(List<Statement> body) : Statement
{
    public readonly List<Statement> Body = body;
}

internal sealed class WhileStatement(Expression condition, List<Statement> body) : Statement
{
    public readonly Expression Condition = condition;
    public readonly List<Statement> Body = body;
}

internal sealed class RepeatStatement(List<Statement> body, Expression condition) : Statement
{
    public readonly List<Statement> Body = body;
    public readonly Expression Condition = condition;
}

internal sealed class IfStatement(
    List<(Expression Condition, List<Statement> Body)> branches,
    List<Statement>? otherwise
) : Statement
{
    public readonly List<(Expression Condition, List<Statement> Body)> Branches = branches;
    public readonly List<Statement>? Otherwise = otherwise;
}

internal sealed class NumericForStatement(
    Variable variable,
    Expression start,
    Expression limit,
    Expression? step,
    List<Statement> body
) : Statement
{
    public readonly Variable Variable = variable;
    public readonly Expression Start = start;
    public readonly Expression Limit = limit;
    public readonly Expression? Step = step;
    public readonly List<Statement> Body = body;
}

internal sealed class IteratorForStatement(List<Variable> variables, List<Expression> values, List<Statement> body)
    : Statement
{
    public readonly List<Variable> Variables = variables;
    public readonly List<Expression> Values = values;
    public readonly List<Statement> Body = body;
}

internal sealed class ReturnStatement(List<Expression> values) : Statement
{
    public readonly List<Expression> Values = values;
}

internal sealed class BreakStatement : Statement;
