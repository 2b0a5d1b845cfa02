using System.Collections.Concurrent;

namespace Lua;

/// <summary>Converts values of one C# type to script values and back.</summary>
internal abstract class Conversion
{
    /// <summary>What <see cref="Fit"/> gives for a value that can't become one of this type.</summary>
    public const int Misfit = int.MinValue;

    /// <summary>The fit of a fraction that would be rounded: any other overload that takes the call is better.</summary>
    public const int Lossy = -100;

    /// <summary>The fit of a value that has exactly the type.</summary>
    public const int Exact = 9;

    private static readonly ConcurrentDictionary<Type, Conversion> Known = new();

    public static Conversion For(Type type) =>
        Known.GetOrAdd(
            type,
            static type =>
                (Conversion)
                    typeof(Conversion<>).MakeGenericType(type).GetField(nameof(Conversion<>.Instance))!.GetValue(null)!
        );

    /// <summary>The name of what scripts have to give, for error messages.</summary>
    public abstract string Wanted { get; }

    /// <summary>How well a script's value suits the type, for the choice between overloads.</summary>
    public abstract int Fit(Binder binder, LuaValue value);

    public abstract LuaValue ObjectToScript(Binder binder, object value);

    /// <summary>Says why a value was refused.</summary>
    public virtual string Explain(LuaValue value) => $"{Wanted} expected, got {Describe(value)}";

    public static string Describe(LuaValue value) => value.AsHostObject?.GetType().Name ?? value.KindName;
}

internal abstract class Conversion<T> : Conversion
{
    public static readonly Conversion<T> Instance = (Conversion<T>)Create(typeof(T));

    public abstract bool TryRead(Binder binder, LuaValue value, out T result);

    public abstract LuaValue ToScript(Binder binder, T value);

    public override LuaValue ObjectToScript(Binder binder, object value) => ToScript(binder, (T)value);

    private static object Create(Type type)
    {
        if (type == typeof(object))
            return new ObjectConversion();
        if (type == typeof(LuaValue))
            return new ValueConversion();
        if (type == typeof(bool))
            return new BooleanConversion();
        if (type == typeof(string))
            return new TextConversion();
        if (type == typeof(char))
            return new CharacterConversion();
        if (type == typeof(LuaString))
            return new ByteStringConversion();
        if (type == typeof(TableHandle))
            return new TableHandleConversion();
        if (type == typeof(FunctionHandle))
            return new FunctionHandleConversion();
        if (type.IsEnum)
            return Make(typeof(EnumConversion<,>), type, type.GetEnumUnderlyingType());
        if (type.IsPrimitive || type == typeof(decimal))
            return Make(typeof(NumberConversion<>), type);
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Make(typeof(NullableConversion<>), inner);
        if (type.IsSubclassOf(typeof(MulticastDelegate)))
            return Make(typeof(DelegateConversion<>), type);
        return Make(typeof(HostConversion<>), type);
    }

    private static object Make(Type conversion, params Type[] types) =>
        Activator.CreateInstance(conversion.MakeGenericType(types))!;
}
