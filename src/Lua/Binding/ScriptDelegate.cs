/*
 * Turns a script's function into a C# delegate of type T. An expression tree is built and compiled
 * once for each T, and the resulting factory then binds a binder and a function into a new
 * delegate. Delegates with few arguments and no values to hand back call the function directly;
 * the others pass an array and spread the returned array over the result and the by-reference
 * parameters.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Lua;

/// <summary>Makes delegates of one type out of scripts' functions.</summary>
/// <remarks>
/// The function gets the values of all parameters but the <c>out</c> ones. It returns the delegate's result, if it has
/// one, and behind it the new values of its <c>ref</c> and <c>out</c> parameters.
/// </remarks>
internal static class ScriptDelegate<T>
    where T : Delegate
{
    private const int MaxPlainArguments = 3;

    /// <summary>
    /// These two parameters must stand above Make: static fields are initialised in textual order,
    /// and Describe already puts them into its tree.
    /// </summary>
    private static readonly ParameterExpression Binder = Code.Parameter(typeof(Binder));
    private static readonly ParameterExpression Function = Code.Parameter(typeof(LuaFunction));

    public static readonly Func<Binder, LuaFunction, T> Make = Describe().Compile();

    private static Expression<Func<Binder, LuaFunction, T>> Describe()
    {
        var invoke = typeof(T).GetMethod("Invoke")!;
        var parameters = invoke.GetParameters();
        var variables = Array.ConvertAll(parameters, parameter => Code.Parameter(parameter.ParameterType));
        // Leaves out the out parameters, so for int F(ref int a, out int b) the function gets only
        // a.
        var arguments = variables
            .Where((_, i) => !MemberDescription.IsResult(parameters[i]))
            .Select(variable => Border.Step(nameof(Border.ToScript), variable.Type, Binder, variable))
            .ToArray();
        bool hasFurtherResults = parameters.Any(parameter => parameter.ParameterType.IsByRef && !parameter.IsIn);

        var body =
            hasFurtherResults || arguments.Length > MaxPlainArguments
                ? CallWithAllResults(arguments, parameters, variables, invoke.ReturnType)
                : ResultOf(PlainCall(arguments), invoke.ReturnType);
        return Code.Lambda<Func<Binder, LuaFunction, T>>(Code.Lambda<T>(body, variables), Binder, Function);
    }

    /// <summary>
    /// Puts the step's name together from the count, Call0 to Call3, so a higher MaxPlainArguments
    /// needs a step of the matching name.
    /// </summary>
    private static Code PlainCall(Code[] arguments) =>
        Border.Step("Call" + arguments.Length, null, [Binder, Function, .. arguments]);

    private static Code CallWithAllResults(
        Code[] arguments,
        ParameterInfo[] parameters,
        ParameterExpression[] variables,
        Type resultType
    )
    {
        var results = Code.Variable(typeof(LuaValue[]));
        var given = Code.NewArrayInit(typeof(LuaValue), arguments);
        var steps = new List<Code>
        {
            Code.Assign(results, Border.Step(nameof(Border.CallAll), null, Binder, Function, given)),
        };
        // Position 0 belongs to the delegate's own result, if it has one. For int F(ref int a, out
        // int b), a is read from position 1 and b from 2; for a void delegate they are 0 and 1.
        int next = resultType == typeof(void) ? 0 : 1;
        foreach (var (parameter, variable) in parameters.Zip(variables))
        {
            if (!variable.IsByRef || parameter.IsIn)
                continue;
            // A ref parameter offers its present value as the standard, while an out parameter
            // brings none in and offers its type's default.
            Code standard = parameter.IsOut ? Code.Default(variable.Type) : variable;
            var place = Code.Constant(next++);
            var value = Border.Step(nameof(Border.FurtherResult), variable.Type, Binder, results, place, standard);
            steps.Add(Code.Assign(variable, value));
        }
        steps.Add(ResultOf(Border.Step(nameof(Border.FirstOf), null, results), resultType));
        return Code.Block([results], steps);
    }

    private static Code ResultOf(Code value, Type type) =>
        type == typeof(void)
            ? Code.Block(typeof(void), value)
            : Border.Step(nameof(Border.Result), type, Binder, value);
}
