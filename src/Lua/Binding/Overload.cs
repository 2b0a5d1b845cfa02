using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Lua;

/// <summary>One method or constructor that scripts can call, with what it takes.</summary>
internal sealed class Overload
{
    private const int AnyNumber = int.MaxValue;
    private const int MaxResults = 4;

    private static readonly ConcurrentDictionary<Type, Overload> Delegates = new();

    private readonly record struct Input(Conversion Conversion, bool IsOptional);

    /// <summary>The type whose object the method needs; null for static methods.</summary>
    private readonly Type? owner;

    /// <summary>The index of the method's first argument in the call, after the object or class.</summary>
    private readonly int first;

    private readonly ParameterInfo[] parameters;
    private readonly Input[] inputs;

    /// <summary>The conversions for a <c>params</c> array: for single elements, and for the whole array.</summary>
    private readonly (Conversion Element, Conversion Whole)? remaining;

    private readonly int maxArguments;

    /// <summary>The number of <c>out</c> parameters.</summary>
    private readonly int furtherResults;
    private readonly Invocation invocation;

    private Overload(Type? owner, int first, ParameterInfo[] parameters, Func<Expression<MemberCode>> describe)
    {
        this.owner = owner;
        this.first = first;
        this.parameters = parameters;
        invocation = new Invocation(describe);
        if (parameters is [.., var last] && MemberDescription.TakesRemaining(last))
        {
            var array = last.ParameterType;
            remaining = (Conversion.For(array.GetElementType()!), Conversion.For(array));
            parameters = parameters[..^1];
        }
        inputs = parameters
            .Where(parameter => !MemberDescription.IsResult(parameter))
            .Select(parameter => new Input(Conversion.For(MemberDescription.TypeOf(parameter)), parameter.IsOptional))
            .ToArray();
        furtherResults = parameters.Count(MemberDescription.IsResult);
        maxArguments = remaining == null ? inputs.Length : AnyNumber;
    }

    public static Overload Of(MethodInfo method) =>
        new(
            method.IsStatic ? null : method.DeclaringType,
            method.IsStatic ? 0 : 1,
            method.GetParameters(),
            () => MemberDescription.OfMethod(method)
        );

    /// <summary>Constructors are called on the class's table, which is their first argument.</summary>
    public static Overload Of(ConstructorInfo constructor) =>
        new(null, 1, constructor.GetParameters(), () => MemberDescription.OfMethod(constructor));

    /// <summary>The constructor that every value type has without declaring it.</summary>
    public static Overload OfDefault(Type type) => new(null, 1, [], () => MemberDescription.OfDefault(type));

    /// <summary>Adds a listener to a field or property that holds a delegate, or removes it.</summary>
    public static Overload OfListeners(DataMember member, bool adds) =>
        new(
            member.IsStatic ? null : member.Owner,
            member.IsStatic ? 0 : 1,
            typeof(Action<>).MakeGenericType(member.Type).GetMethod("Invoke")!.GetParameters(),
            () => MemberDescription.OfListeners(member, adds)
        );

    public static Overload OfDelegate(Type type) => Delegates.GetOrAdd(type, type => Of(type.GetMethod("Invoke")!));

    /// <summary>
    /// What a script has to give, such as "string name, [number level]"; what is in brackets may be left out.
    /// </summary>
    public string Form =>
        string.Join(", ", parameters.Where(static each => !MemberDescription.IsResult(each)).Select(Describe));

    public int Run(Binder binder, LuaCall call)
    {
        if (owner == null)
            return Run(binder, call, null, first);
        object? self = call[0].Content;
        if (!owner.IsInstanceOfType(self))
            throw call.ArgumentError(0, $"{owner.Name} expected, got {Conversion.Describe(call[0])}");
        return Run(binder, call, self, first);
    }

    public int Run(Binder binder, LuaCall call, object? self, int first)
    {
        int given = call.Count - first;
        if (given > maxArguments)
            throw new LuaException($"too many arguments ({maxArguments} expected, got {given})");
        return invocation.Run(binder, self, call, first);
    }

    /// <summary>How well the arguments of a call suit.</summary>
    public int Fit(Binder binder, LuaCall call)
    {
        int given = call.Count - first;
        if (given > maxArguments || (owner != null && !owner.IsInstanceOfType(call[0].Content)))
            return Conversion.Misfit;

        int sum = 0;
        for (int i = 0; i < Math.Max(given, inputs.Length); i++)
        {
            bool isInput = i < inputs.Length;
            if (isInput && inputs[i].IsOptional && call.IsAbsentOrNil(first + i))
                continue;
            if (i >= given)
                return Conversion.Misfit;
            int fit = isInput
                ? inputs[i].Conversion.Fit(binder, call[first + i])
                : FitRemaining(binder, call, first + i);
            if (fit == Conversion.Misfit)
                return Conversion.Misfit;
            sum += fit;
        }
        // On a tie, an overload with exactly this many parameters wins, then the one with more <c>out</c> results.
        return (sum * 2 + (given == maxArguments ? 1 : 0)) * MaxResults + Math.Min(furtherResults, MaxResults - 1);
    }

    private static string Describe(ParameterInfo parameter)
    {
        Type type = MemberDescription.TypeOf(parameter);
        if (MemberDescription.TakesRemaining(parameter))
            return $"[{Conversion.For(type.GetElementType()!).Wanted} {parameter.Name}, ...]";
        string form = $"{Conversion.For(type).Wanted} {parameter.Name}";
        return parameter.IsOptional ? $"[{form}]" : form;
    }

    private int FitRemaining(Binder binder, LuaCall call, int index)
    {
        var (element, whole) = remaining!.Value;
        bool isOnlyOne = call.Count == first + inputs.Length + 1;
        int fit = element.Fit(binder, call[index]);
        return isOnlyOne ? Math.Max(fit, whole.Fit(binder, call[index])) : fit;
    }
}
