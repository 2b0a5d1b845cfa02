using Engine;
using Korvane;
using KvPackSystem;
using Lockstep.Math;

/// <summary>Registers the game's layers, types and managers, before anything is loaded.</summary>
public static class ClientStart
{
    /// <summary>The scene of the game's regular start-up, which creates the managers itself.</summary>
    public const string FirstScene = "Start";

    private const string ResourceSettings = "ResourceConfig";
    private const string QualityTemplate = "Quality";

    // The order is free to choose, but has to stay: scenes, cameras and lights store layers as bits of a mask.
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

    /// <summary>
    /// Whether a scene is opened by itself. The regular start-up has no managers yet, and loads texts and data after its
    /// updates.
    /// </summary>
    private static bool IsForLoneScene => GameManager.Instance != null;

    /// <param name="scene">The scene to open. All but <see cref="FirstScene"/> get managers and language here.</param>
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

    /// <summary>Opens the installed packs, whose settings name the folder of each kind of resource.</summary>
    public static void OpenPacks(World world)
    {
        world.Assets.AddPacks(world.Paths.Content);
        if (world.Assets.Find<ResourceConfig>(ResourceSettings) is { } settings)
            ResourcePathUtil.Init(settings);
        if (IsForLoneScene)
            AppFacade.Instance.AddManager<ConfigLoader>().LoadTexts();
    }

    /// <summary>Applies the player's settings.</summary>
    public static void ApplySettings(World world)
    {
        GameSettings.Init();
        if (IsForLoneScene && world.Assets.Has<SceneObject>(QualityTemplate))
            world.Assets.Find<SceneObject>(QualityTemplate)!.Copy().KeepAcrossScenes();
    }
}
