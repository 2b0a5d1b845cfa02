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

    private static readonly ConcurrentDictionary<(Type, string), Receiver?> Receivers = new();

    private sealed record Receiver(MethodInvoker Method, bool TakesArgument);

    /// <summary>
    /// Calls the method of that name, with at most one parameter, on every component that has one. It is no error if
    /// none has. Methods of <see cref="Component"/> itself can't be called. An exception in one component doesn't
    /// affect the others.
    /// </summary>
    public void SendMessage(string name, object? argument = null)
    {
        for (int i = 0; i < components.Count && !IsDestroyed; i++)
        {
            Component component = components[i];
            if (component.IsDestroyed)
                continue;
            Guard.Run(
                component,
                (name, argument),
                static (component, call) => Tell(component, call.name, call.argument)
            );
        }
    }

    /// <summary>True when a component has a method for the message.</summary>
    internal bool HasReceiver(string name)
    {
        foreach (Component component in components)
        {
            if (!component.IsDestroyed && Receivers.GetOrAdd((component.GetType(), name), FindReceiver) != null)
                return true;
        }
        return false;
    }

    private static void Tell(Component component, string name, object? argument)
    {
        if (Receivers.GetOrAdd((component.GetType(), name), FindReceiver) is not { } receiver)
            (component as IMessageReceiver)?.OnMessage(name, argument);
        else if (receiver.TakesArgument)
            receiver.Method.Invoke(component, argument);
        else
            receiver.Method.Invoke(component);
    }

    private static Receiver? FindReceiver((Type Type, string Name) key)
    {
        if (typeof(Component).GetMember(key.Name, AnyMethod).Length > 0)
            return null;
        for (Type? type = key.Type; type != typeof(Component) && type != null; type = type.BaseType)
        {
            foreach (MethodInfo method in type.GetMethods(AnyMethod | BindingFlags.DeclaredOnly))
            {
                int parameters = method.GetParameters().Length;
                if (method.Name == key.Name && parameters <= 1)
                    return new(MethodInvoker.Create(method), parameters == 1);
            }
        }
        return null;
    }
}
