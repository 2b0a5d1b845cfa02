using Engine;
using Lockstep.Math;

/// <summary>What the engine has to know of the game before it loads anything.</summary>
public static class ClientStart
{
    // Numbers are free to choose, but stay: scenes, cameras and lights keep them as bits of a mask.
    private static readonly string[] LayerNames =
    [
        "Default",
        "Float",
        "Player",
        "SelfPlayer",
        "Monster",
        "UI",
        "DemolishWeapon",
        "Pickable",
        "AttackBox",
        "Ground",
        "Scene",
        "Wall",
        "Death",
        "CameraBlock",
        "UIAvatar",
        "UIDebug",
        "Cutscene",
        "CloakGrass",
    ];

    public static void Prepare(World world)
    {
        for (int layer = 0; layer < LayerNames.Length; layer++)
            Layers.Define(layer, LayerNames[layer]);
        world.Types.Add(typeof(LFloat).Assembly);
        world.Types.Add(typeof(ClientStart).Assembly);
    }
}
