using Engine;
using KvPackSystem;

/// <summary>South-east Asia, where each language has files of its own.</summary>
public class SEAChannel : WDChannel
{
    // The scripts set it when the player has chosen another language.
    private const string LanguageChangedKey = "NeedToChangeAppLang";

    public SEAChannel()
    {
        channelAPIUrls = ServersOf("sea");
        allowedLanguages = ["zh-CN", "en-US", "thai"];
        language = "en-US";
    }

    public override string AssetBundleUrl => ResourceUtil.CombineUrl(base.AssetBundleUrl, GameConfig.language);

    private static bool HasLanguageChanged => World.Current.Preferences.GetInt(LanguageChangedKey) == 1;

    /// <summary>Deletes the fetched files after a change of the language, so that the new one's are fetched.</summary>
    public override void Init()
    {
        base.Init();
        if (HasLanguageChanged)
            ClearFetched();
        ResourceUpdater.Instance.onAssetPatchDone += OnAssetPatchDone;
    }

    /// <summary>
    /// Does nothing while another window updates the files, or if one is in use. The lists show differences as well.
    /// </summary>
    private static void ClearFetched()
    {
        try
        {
            UpdateFolder folder = ResourceUpdater.Instance.Folder;
            using IDisposable? turn = folder.TryTakeTurn();
            if (turn == null)
                return;
            folder.Clear();
            Log.Info("----- GetBuildVersion UtilEx.ClearDirectory as needToChangeAppLang is true");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The files of the former language can't be deleted now: {exception.Message}");
        }
    }

    private void OnAssetPatchDone()
    {
        ResourceUpdater.Instance.onAssetPatchDone -= OnAssetPatchDone;
        if (!HasLanguageChanged)
            return;
        World.Current.Preferences.Delete(LanguageChangedKey);
        Log.Info("----- DownLoadFiles DeleteKey needToChangeAppLang");
    }
}
