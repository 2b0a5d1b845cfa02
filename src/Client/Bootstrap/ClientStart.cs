using Engine;
using Korvane;
using KvPackSystem;
using Lockstep.Math;

/// <summary>What the engine has to know of the game, and whom the game needs, before anything is loaded.</summary>
public static class ClientStart
{
    /// <summary>From here the game starts as a whole, and makes its managers itself.</summary>
    public const string FirstScene = "Start";

    private const string ResourceSettings = "ResourceConfig";

    // Numbers are free to choose, but stay: scenes, cameras and lights keep them as bits of a mask.
    private static readonly string[] LayerNames =
    [
        GameLayer.Name.Default,
        GameLayer.Name.Float,
        GameLayer.Name.Player,
        GameLayer.Name.SelfPlayer,
        GameLayer.Name.Monster,
        GameLayer.Name.UI,
        GameLayer.Name.DemolishWeapon,
        GameLayer.Name.Pickable,
        GameLayer.Name.AttackBox,
        GameLayer.Name.Ground,
        GameLayer.Name.Scene,
        GameLayer.Name.Wall,
        GameLayer.Name.Death,
        GameLayer.Name.CameraBlock,
        GameLayer.Name.UIAvatar,
        GameLayer.Name.UIDebug,
        GameLayer.Name.Cutscene,
        GameLayer.Name.CloakGrass,
        nameof(CollisionAttackController.CollisionMask.Pet),
        nameof(CollisionAttackController.CollisionMask.Puppet),
        nameof(CollisionAttackController.CollisionMask.GPE),
        nameof(CollisionAttackController.CollisionMask.GPEBreakable),
        nameof(AttackBoxLayer.AttackBoxGPE),
        GameLayer.Name.Terrain,
        GameLayer.Name.LocalPlayer,
        GameManager.AlwaysShown,
        TroubleBox.Layer,
    ];

    /// <param name="scene">What is going to be opened: any but <see cref="FirstScene"/> finds its managers and language there.</param>
    public static void Prepare(World world, string? scene = null)
    {
        for (int layer = 0; layer < LayerNames.Length; layer++)
            Layers.Define(layer, LayerNames[layer]);
        world.Types.Add(typeof(LFloat).Assembly);
        world.Types.Add(typeof(ClientStart).Assembly);
        world.Ui.ShieldsScene = true;
        world.Assets.ReportsUnreadData = Const.DebugBuild;
        if (scene == FirstScene)
            return;
        new DesktopChannel().SetLanguage();
        Managers.AddForLoneScene();
    }

    /// <summary>Opens the packs that came with the game, which tell where each kind of resource lies.</summary>
    public static void OpenPacks(World world)
    {
        world.Assets.AddPacks(world.Paths.Content);
        if (world.Assets.Find<ResourceConfig>(ResourceSettings) is { } settings)
            ResourcePathUtil.Init(settings);
        // The game's start loads the texts itself, after its updates.
        if (GameManager.Instance != null)
            AppFacade.Instance.AddManager<ConfigLoader>().LoadTexts();
    }
}
