using Engine;

public static partial class ScriptTypes
{
    // What every scene consists of.
    private static Type[] Scenes => [typeof(SceneObject), typeof(Component), typeof(Transform)];
}
