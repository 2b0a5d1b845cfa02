namespace Lua;

/// <summary>
/// A script function held by C# code. Handles of the same function are equal. Calling a handle does nothing after it
/// was released or its <see cref="Binder"/> was closed.
/// </summary>
public sealed class FunctionHandle : IEquatable<FunctionHandle>
{
    private readonly Binder binder;

    /// <summary>Stored, so that dictionaries still find the handle after its release.</summary>
    private readonly int hash;

    internal FunctionHandle(Binder binder, LuaFunction function)
    {
        this.binder = binder;
        Function = function;
        hash = function.GetHashCode();
    }

    /// <summary>The function itself; null once released.</summary>
    public LuaFunction? Function { get; private set; }

    public bool IsValid => Function != null && !binder.IsClosed;

    /// <summary>Lets go of the function. Other handles of it stay valid.</summary>
    public void Release() => Function = null;

    /// <summary>Calls the function; gives all its results, none where it can't be called any more.</summary>
    public object?[] Call(params object?[] arguments) =>
        IsValid ? Array.ConvertAll(binder.State.CallAll(Function, ToScript(arguments)), binder.ToObject) : [];

    /// <summary>Calls the function for its first result, which must be of the given type; nil is that type's default.</summary>
    public T? Call<T>(params object?[] arguments) =>
        IsValid ? Border.Result<T>(binder, binder.State.Call(Function, ToScript(arguments))) : default;

    /// <summary>The function as a delegate: the quickest way to call it often. The same one each time.</summary>
    public T ToDelegate<T>()
        where T : Delegate =>
        binder.ToDelegate<T>(Function ?? throw new ObjectDisposedException(nameof(FunctionHandle)));

    private LuaValue[] ToScript(object?[] arguments) => Array.ConvertAll(arguments, binder.ToScript);

    public bool Equals(FunctionHandle? other) =>
        ReferenceEquals(this, other) || (Function != null && other?.Function == Function);

    public override bool Equals(object? other) => Equals(other as FunctionHandle);

    public override int GetHashCode() => hash;

    public static bool operator ==(FunctionHandle? a, FunctionHandle? b) => a?.Equals(b) ?? b is null;

    public static bool operator !=(FunctionHandle? a, FunctionHandle? b) => !(a == b);
}
