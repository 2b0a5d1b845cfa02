namespace Engine;

/// <summary>The device's own layer, which offers static methods by class and name. They take and give texts.</summary>
public interface INativeCalls
{
    /// <summary>Null where the device has no such method.</summary>
    string? Call(string className, string methodName, params string[] arguments);
}

/// <summary>For devices without a layer of their own.</summary>
public sealed class NoNativeCalls : INativeCalls
{
    public string? Call(string className, string methodName, params string[] arguments) => null;
}
