using Engine;

/// <summary>What scripts do with panels.</summary>
public static partial class UILuaHelper
{
    public static void AttachExtraInfo(Transform? tr, object? value)
    {
        if (tr.IsAlive())
            tr.SceneObject.GetOrAddComponent<ExtraInfo>().info = value;
    }

    public static object? GetExtraInfo(Transform? tr) => tr.OrNone()?.GetComponent<ExtraInfo>()?.info;
}
