using Engine;

namespace KvPackSystem;

// The start-up between the launcher and the scripts.
public partial class ResourceManager
{
    private const string Managers = "Managers";

    /// <summary>
    /// Loads what the game needs, in this order: its managers, the configuration, the message schemas, the sounds, the
    /// texts and the scripts.
    /// </summary>
    public void Initialize()
    {
        Log.Info(
            $"----- ResourceManager.Init streamingAssetsPath:{ResourcePathUtil.StreamingPath}, "
                + $"persistentDataPath:{ResourcePathUtil.PersistentPath}, dataPath:{World.Paths.Program}"
        );
        Log.Info("===>>> loading managers!");
        float start = World.Clock.RealTime;
        LoadCommon(
            Managers,
            template =>
            {
                Log.Info($"===>>> ResourceManager loading managers time:{World.Clock.RealTime - start}");
                if (template == null)
                {
                    Log.Error($"The game can't start without the template \"{Managers}\"");
                    return;
                }
                template.Copy().Name = Managers;
                Log.Info("===>>> ResourceManager loading managers OK!");
                LoadConfiguration();
            }
        );
    }

    /// <summary>Does nothing: the caches stay, since the next player needs the same resources.</summary>
    public void OnLogout() { }

    public void UnloadLauncherUI() => LauncherManager.Instance?.UnloadLauncherUI();

    private void LoadConfiguration()
    {
        float start = World.Clock.RealTime;
        // The scripts' manager comes first, since tables of the configuration become script tables.
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        ConfigLoader config = AppFacade.Instance.AddManager<ConfigLoader>();
        config.Init(() =>
        {
            Log.Info($"===>>> ResourceManager ConfigLoader.Init time:{World.Clock.RealTime - start}");
            start = World.Clock.RealTime;
            ProtoManager.LoadProtos();
            Log.Info($"===>>> ResourceManager LoadProtos time:{World.Clock.RealTime - start}");
            SonantBankLoader.LoadBanks(static () => Log.Info("The sound banks are loaded"));
            config.LoadTexts();
            start = World.Clock.RealTime;
            scripts.Init();
            Log.Info($"===>>> ResourceManager LuaLoader.Init time:{World.Clock.RealTime - start}");
        });
    }
}
