/// <summary>What differs between the stores and regions that the game is built for.</summary>
public abstract class ChannelBase
{
    /// <summary>Called once, as soon as the channel is known.</summary>
    public abstract void Init();

    /// <summary>The configuration servers, to be asked one after another.</summary>
    public abstract string[] GetChannelAPIUrls();

    public abstract string GetDefaultChannelID();

    /// <summary>The game's number in the channel's store.</summary>
    public abstract string GetAppStoreAPPID();

    /// <summary>The page with the newest build; empty where there is none.</summary>
    public abstract string GetAppUpdateUrl();

    public abstract string GetCrashlogAPPID();

    public abstract string GetLanguage();

    /// <summary>Whether players may choose another language than the channel's.</summary>
    public abstract bool EnableMultiLanguage();

    public abstract string[] GetAllowedLanguages();
}
