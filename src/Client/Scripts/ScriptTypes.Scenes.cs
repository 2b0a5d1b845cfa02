using Engine;

public static partial class ScriptTypes
{
    // What every scene consists of, and those around the battle.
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
