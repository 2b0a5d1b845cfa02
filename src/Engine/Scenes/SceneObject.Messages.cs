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
    private static readonly List<string> refusedMessages = World.ListUntilChange<string>();

    private sealed record Receiver(MethodInvoker Method, bool TakesArgument);

    /// <summary>
    /// Calls the method of that name, with at most one parameter, on every component that has one. It is no error if
    /// none has. Methods of <see cref="Component"/> itself can't be called. An exception in one component doesn't
    /// affect the others.
    /// </summary>
    /// <param name="name">
    /// Begins with "On" or "on". Others are logged once and ignored: the name may come from an asset, such as a clip,
    /// which mustn't call methods that aren't made for messages.
    /// </param>
    /// <param name="argument">Ignored by methods without a parameter.</param>
    public void SendMessage(string name, object? argument = null)
    {
        if (!IsMessage(name))
        {
            Refuse(name);
            return;
        }
        for (int i = 0; i < components.Count && !IsDestroyed; i++)
        {
            Component component = components[i];
            if (component.IsDestroyed)
                continue;
            NestedCalls.Run(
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

    private static bool IsMessage(string name) =>
        name.StartsWith("On", StringComparison.Ordinal) || name.StartsWith("on", StringComparison.Ordinal);

    private void Refuse(string name)
    {
        if (refusedMessages.Contains(name))
            return;
        refusedMessages.Add(name);
        Log.Warning($"{this} can't get the message \"{name}\": its name would have to begin with \"On\"");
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
