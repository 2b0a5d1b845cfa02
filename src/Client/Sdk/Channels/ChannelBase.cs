/// <summary>What differs between the stores and regions that the game is built for.</summary>
public abstract class ChannelBase
{
    /// <summary>Once, as soon as the channel is known.</summary>
    public abstract void Init();

    public abstract string GetDefaultChannelID();

    /// <summary>The game's number in the channel's store.</summary>
    public abstract string GetAppStoreAPPID();

    public abstract string GetLanguage();

    /// <summary>Players may have another language than the channel's.</summary>
    public abstract bool EnableMultiLanguage();

    public abstract string[] GetAllowedLanguages();
}
