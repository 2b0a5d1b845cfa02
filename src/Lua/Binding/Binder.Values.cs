using System.Runtime.CompilerServices;

namespace Lua;

public sealed partial class Binder
{
    /// <summary>The delegates that belong to a script function.</summary>
    private sealed class Links
    {
        /// <summary>The delegate that the function calls, if it came from C#.</summary>
        public Delegate? Original;

        /// <summary>The delegates made of the function, so that removing a listener finds the one that was added.</summary>
        public readonly Dictionary<Type, Delegate> Delegates = [];
    }

    private readonly ConditionalWeakTable<LuaFunction, Links> linksOfFunctions = [];
    private readonly ConditionalWeakTable<Delegate, LuaFunction> functions = [];

    /// <summary>
    /// A value of C# as scripts receive it. Objects arrive as themselves, value types as a copy, what counts as absent as
    /// nil.
    /// </summary>
    public LuaValue ToScript(object? value) =>
        value switch
        {
            null => default,
            string text => text,
            LuaString or LuaTable or LuaFunction or LuaThread => LuaValue.FromObject(value),
            TableHandle handle => handle.Table,
            FunctionHandle handle => handle.Function,
            Delegate code => ToFunction(code),
            ValueType => Conversion.For(value.GetType()).ObjectToScript(this, value),
            _ => State.Wrap(value),
        };

    /// <summary>
    /// A script's value for C# code that takes any object: a double, a bool, a string, a <see cref="TableHandle"/>, a
    /// <see cref="FunctionHandle"/>, a delegate or other object that came from C#, or null.
    /// </summary>
    public object? ToObject(LuaValue value) =>
        value.Kind switch
        {
            LuaKind.Nil => null,
            LuaKind.Number => value.Number,
            LuaKind.Boolean => value.IsTruthy,
            LuaKind.String => value.ToString(),
            LuaKind.Table => new TableHandle(this, value.AsTable!),
            LuaKind.Function => (object?)OriginalOf(value.AsFunction!) ?? new FunctionHandle(this, value.AsFunction!),
            _ => RuntimeHelpers.GetObjectValue(value.Content),
        };

    /// <summary>
    /// A script's function as a delegate. The same function gives the same delegate each time; a delegate that came from
    /// C# comes back as itself.
    /// </summary>
    public T ToDelegate<T>(LuaFunction function)
        where T : Delegate
    {
        var links = linksOfFunctions.GetOrCreateValue(function);
        if (links.Original is T original)
            return original;
        if (!links.Delegates.TryGetValue(typeof(T), out var known))
        {
            links.Delegates[typeof(T)] = known = ScriptDelegate<T>.Make(this, function);
            functions.Add(known, function);
        }
        return (T)known;
    }

    /// <summary>A delegate as a function for scripts; one that was made of a script's function is that function again.</summary>
    internal LuaFunction ToFunction(Delegate code)
    {
        if (!functions.TryGetValue(code, out var function))
        {
            var invoke = Overload.OfDelegate(code.GetType());
            function = new HostFunction(call => invoke.Run(this, call, code, 0));
            if (IsClosed)
                return function;
            linksOfFunctions.GetOrCreateValue(function).Original = code;
            functions.Add(code, function);
        }
        return function;
    }

    internal Delegate? OriginalOf(LuaFunction function) =>
        linksOfFunctions.TryGetValue(function, out var links) ? links.Original : null;

    public TableHandle NewTable(int arraySize = 0, int fieldCount = 0) =>
        new(this, new LuaTable(arraySize, fieldCount));

    /// <summary>The global function of a dotted name; null if there is none.</summary>
    public FunctionHandle? FindFunction(string path) =>
        State[path].AsFunction is { } function ? new FunctionHandle(this, function) : null;
}
