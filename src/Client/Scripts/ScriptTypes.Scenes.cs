using Engine;

public static partial class ScriptTypes
{
    // Basic types of every scene, and types of the scenes around the battle.
    private static Type[] Scenes =>
        [
            typeof(SceneObject),
            typeof(Component),
            typeof(Transform),
            typeof(Camera),
            typeof(LobbyHelper),
            typeof(MeleeStage),
            typeof(LobbyBuilding),
            typeof(LobbyCameraController),
            typeof(CreatureMeadow),
            typeof(WorldMap),
        ];
}
