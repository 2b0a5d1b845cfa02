using System.Reflection;
using Engine;
using StatusEffectNameSpace;

/// <summary>Finds the effects that the parts of a scene may play.</summary>
internal static class SceneEffects
{
    /// <summary>Adds the names of all effects that the components of an object and of those below it have.</summary>
    public static void AddNames(HashSet<string> names, SceneObject root)
    {
        Component[] all = root.GetComponentsInChildren<Component>(includeInactive: true);
        foreach (IGrouping<Type, Component> kind in all.GroupBy(static part => part.GetType()))
        foreach (FieldInfo field in kind.Key.GetFields().Where(static field => HasEffects(field.FieldType)))
        foreach (Component part in kind)
        {
            object? value = field.GetValue(part);
            CharacterUtils.PreloadBaseFX(names, value as BaseFX);
            CharacterUtils.PreloadBaseFXs(names, value as BaseFX[]);
        }
        foreach (StatusEffect status in all.OfType<StatusEffect>())
        {
            if (StatusEffectDataManager.GetStatusEffectShowData(status.name) is { visOnHeadInfo: true } look)
                names.Add(look.headFX);
        }
    }

    private static bool HasEffects(Type type) =>
        type.IsAssignableTo(typeof(BaseFX)) || type.IsAssignableTo(typeof(BaseFX[]));
}
