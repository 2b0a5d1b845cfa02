namespace Engine;

/// <summary>Calls static methods of the device's native layer by name, with strings in and out.</summary>
public interface INativeCalls
{
    /// <summary>Null where the device has no such method.</summary>
    string? Call(string className, string methodName, params string[] arguments);
}

/// <summary>Used on devices without a native layer: every call returns null.</summary>
public sealed class NoNativeCalls : INativeCalls
{
    public string? Call(string className, string methodName, params string[] arguments) => null;
}
