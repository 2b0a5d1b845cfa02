using Engine;

namespace KvPackSystem;

// From the launcher to the scripts.
public partial class ResourceManager
{
    private const string Managers = "Managers";

    /// <summary>
    /// Loads what the game can't do without, one after the other: its managers, the configuration, the messages, the sounds,
    /// the texts and the scripts. Then the game manager goes on.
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

    /// <summary>The caches stay: the next player needs the same.</summary>
    public void OnLogout() { }

    public void UnloadLauncherUI() => LauncherManager.Instance?.UnloadLauncherUI();

    private void LoadConfiguration()
    {
        float start = World.Clock.RealTime;
        // Tables of the configuration become tables of the scripts.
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
