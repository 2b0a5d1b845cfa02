using System.Reflection;

namespace Lockstep.Util;

/// <summary>Keeps a class or field out of the searches of <see cref="ReflectionUtility"/>.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public class ReflectionSearchIgnoreAttribute : Attribute;

/// <summary>Finds types and fields of the game's own code by kind.</summary>
public static class ReflectionUtility
{
    private static Type[]? types;

    /// <summary>All types of the engine and of what is built on it.</summary>
    public static Type[] GetTypes() =>
        types ??= [.. AppDomain.CurrentDomain.GetAssemblies().Where(IsOwn).SelectMany(module => module.GetTypes())];

    public static Type[] GetAttriTypes(Type hasAttribute, bool inherit) =>
        [.. GetTypes().Where(type => !type.IsAbstract && type.IsDefined(hasAttribute, inherit))];

    public static Type[] GetSubTypes(Type baseType) =>
        [.. GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(baseType) && !IsIgnored(type))];

    public static Type[] GetSubTypes(Type baseType, Type hasAttribute) =>
        Array.FindAll(GetSubTypes(baseType), type => type.IsDefined(hasAttribute, false));

    /// <summary>The type itself and all types assignable to it.</summary>
    public static Type[] GetInterfaces(Type iType) => [.. GetTypes().Where(iType.IsAssignableFrom)];

    public static FieldInfo[] GetFieldsOfType(Type classType, Type fieldType) =>
        Array.FindAll(
            classType.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic),
            field => field.FieldType == fieldType || field.FieldType.IsSubclassOf(fieldType) && !IsIgnored(field)
        );

    private static bool IsOwn(Assembly module)
    {
        Assembly engine = typeof(Engine.World).Assembly;
        return module == engine || module.GetReferencedAssemblies().Any(name => name.Name == engine.GetName().Name);
    }

    private static bool IsIgnored(MemberInfo member) =>
        member.IsDefined(typeof(ReflectionSearchIgnoreAttribute), false);
}
