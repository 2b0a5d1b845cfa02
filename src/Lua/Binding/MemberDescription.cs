using System.Linq.Expressions;
using System.Reflection;

namespace Lua;

/// <summary>Builds the expression trees by which scripts use C# members.</summary>
internal static class MemberDescription
{
    private static readonly ParameterExpression Binder = Code.Parameter(typeof(Binder));
    private static readonly ParameterExpression Self = Code.Parameter(typeof(object));
    private static readonly ParameterExpression Call = Code.Parameter(typeof(LuaCall));
    private static readonly ParameterExpression First = Code.Parameter(typeof(int));

    /// <summary>The type of a parameter's value, also where it is passed by reference.</summary>
    public static Type TypeOf(ParameterInfo parameter) =>
        parameter.ParameterType.IsByRef ? parameter.ParameterType.GetElementType()! : parameter.ParameterType;

    /// <summary>Whether it is an <c>out</c> parameter.</summary>
    public static bool IsResult(ParameterInfo parameter) => parameter.IsOut && parameter.ParameterType.IsByRef;

    /// <summary>Whether a parameter is a <c>params</c> array.</summary>
    public static bool TakesRemaining(ParameterInfo parameter) =>
        parameter.ParameterType.IsSZArray && parameter.IsDefined(typeof(ParamArrayAttribute), false);

    /// <summary>
    /// A method or constructor. Its results are what it returns, and behind it the values of its <c>ref</c> and <c>out</c>
    /// parameters. What it does to a list, it does to the table that a script gave for it.
    /// </summary>
    public static Expression<MemberCode> OfMethod(MethodBase method)
    {
        var parameters = method.GetParameters();
        var variables = new List<ParameterExpression>();
        var steps = new List<Code>();
        var arguments = new Code[parameters.Length];
        var outgoing = new List<Code>();
        var filling = new List<Code>();
        int index = 0;
        for (int i = 0; i < parameters.Length; i++)
        {
            var parameter = parameters[i];
            var element = FillableElement(parameter);
            var place = Code.Add(First, Code.Constant(index));
            if (!IsResult(parameter))
                arguments[i] = Argument(parameter, index++);
            if (!parameter.ParameterType.IsByRef && element == null)
                continue;
            var variable = Code.Variable(TypeOf(parameter));
            variables.Add(variable);
            if (!IsResult(parameter))
                steps.Add(Code.Assign(variable, arguments[i]));
            if (element != null)
            {
                var former = Code.Variable(element.MakeArrayType());
                variables.Add(former);
                steps.Add(Code.Assign(former, Border.Step(nameof(Border.Remember), element, Call, place, variable)));
                filling.Add(Border.Step(nameof(Border.Fill), element, Binder, Call, place, variable, former));
            }
            else if (!parameter.IsIn)
                outgoing.Add(ToScript(variable));
            arguments[i] = variable;
        }

        Code use = method is MethodInfo called
            ? Code.Call(called.IsStatic ? null : SelfAs(called.DeclaringType!), called, arguments)
            : Code.New((ConstructorInfo)method, arguments);
        if (use.Type != typeof(void))
        {
            var result = Code.Variable(use.Type);
            variables.Add(result);
            use = Code.Assign(result, use);
            outgoing.Insert(0, ToScript(result));
        }
        steps.AddRange([use, .. filling, Return(outgoing)]);
        return Finish(Code.Block(variables, steps));
    }

    public static Expression<MemberCode> OfDefault(Type type) => Finish(Return([ToScript(Code.Default(type))]));

    public static Expression<MemberCode> OfReading(DataMember member) => Finish(Return([ToScript(Access(member))]));

    public static Expression<MemberCode> OfWriting(DataMember member) =>
        Finish(
            Code.Block(
                Code.Assign(
                    Access(member),
                    Border.Step(nameof(Border.AssignedValue), member.Type, Binder, Call, First)
                ),
                Return([])
            )
        );

    public static Expression<MemberCode> OfListeners(DataMember member, bool adds)
    {
        string change = adds ? nameof(Delegate.Combine) : nameof(Delegate.Remove);
        var changed = Code.Call(
            typeof(Delegate).GetMethod(change, [typeof(Delegate), typeof(Delegate)])!,
            Access(member),
            Border.Step(nameof(Border.Argument), member.Type, Binder, Call, First)
        );
        var assignment = Code.Assign(Access(member), Code.Convert(changed, member.Type));
        return Finish(Code.Block(assignment, Return([])));
    }

    private static Expression<MemberCode> Finish(Code body) => Code.Lambda<MemberCode>(body, Binder, Self, Call, First);

    private static Code Access(DataMember member) => member.On(member.IsStatic ? null : SelfAs(member.Owner));

    /// <summary>The object itself: members of a value type work on the script's copy, not on a copy of that.</summary>
    private static Code SelfAs(Type type) => type.IsValueType ? Code.Unbox(Self, type) : Code.Convert(Self, type);

    private static Code Argument(ParameterInfo parameter, int index)
    {
        var type = TypeOf(parameter);
        var place = Code.Add(First, Code.Constant(index));
        if (TakesRemaining(parameter))
            return Border.Step(nameof(Border.RemainingArguments), type.GetElementType(), Binder, Call, place);
        if (MustBeGiven(parameter))
            return Border.Step(nameof(Border.NeededArgument), type, Binder, Call, place);
        if (!parameter.IsOptional)
            return Border.Step(nameof(Border.Argument), type, Binder, Call, place);
        object? standard = parameter.HasDefaultValue ? parameter.DefaultValue : null;
        Code absent = standard == null ? Code.Default(type) : Code.Convert(Code.Constant(standard), type);
        return Border.Step(nameof(Border.OptionalArgument), type, Binder, Call, place, absent);
    }

    /// <summary>
    /// Whether a parameter takes a function or a table that mustn't be nil. A mistyped one would only fail when it is used,
    /// and that error wouldn't name it, or even lead to the script's line.
    /// </summary>
    private static bool MustBeGiven(ParameterInfo parameter) =>
        (
            parameter.ParameterType.IsSubclassOf(typeof(Delegate))
            || parameter.ParameterType == typeof(FunctionHandle)
            || parameter.ParameterType == typeof(TableHandle)
        )
        && new NullabilityInfoContext().Create(parameter).WriteState == NullabilityState.NotNull;

    /// <summary>What a list or array holds that a method may fill; null for all other parameters.</summary>
    private static Type? FillableElement(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        var element =
            type.IsSZArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericArguments() is [var argument] ? argument
            : null;
        bool isFillable = element != null && type.IsAssignableTo(typeof(IList<>).MakeGenericType(element));
        return isFillable && !TakesRemaining(parameter) ? element : null;
    }

    private static Code ToScript(Code value) => Border.Step(nameof(Border.ToScript), value.Type, Binder, value);

    private static Code Return(IReadOnlyList<Code> results) =>
        results.Count switch
        {
            0 => Code.Constant(0),
            1 => Border.Step(nameof(Border.Return), null, Call, results[0]),
            _ => Border.Step(nameof(Border.ReturnAll), null, Call, Code.NewArrayInit(typeof(LuaValue), results)),
        };
}
