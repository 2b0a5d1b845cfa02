using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>A component that takes messages its class has no method for, such as one driven by a script.</summary>
public interface IMessageReceiver
{
    void OnMessage(string name, object? argument);
}

public sealed partial class SceneObject
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<(Type, string), MethodInvoker?> Receivers = new();

    /// <summary>
    /// Calls the method of that name, with one parameter or none, on every component that has one. Nobody needs to. The
    /// engine's own calls can't be made this way.
    /// </summary>
    public void SendMessage(string name, object? argument = null)
    {
        for (int i = 0; i < components.Count && !IsDestroyed; i++)
        {
            Component component = components[i];
            if (component.IsDestroyed)
                continue;
            if (Receivers.GetOrAdd((component.GetType(), name), FindReceiver) is { } receiver)
                receiver.Invoke(component, argument);
            else
                (component as IMessageReceiver)?.OnMessage(name, argument);
        }
    }

    private static MethodInvoker? FindReceiver((Type Type, string Name) key)
    {
        if (typeof(Component).GetMethod(key.Name, AnyMethod) != null)
            return null;
        for (Type? type = key.Type; type != typeof(Component) && type != null; type = type.BaseType)
        {
            foreach (MethodInfo method in type.GetMethods(AnyMethod | BindingFlags.DeclaredOnly))
            {
                if (method.Name == key.Name && method.GetParameters().Length <= 1)
                    return MethodInvoker.Create(method);
            }
        }
        return null;
    }
}
