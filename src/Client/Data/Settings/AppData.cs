using YamlDotNet.Core;
using YamlDotNet.Serialization;

/// <summary>What this build is for: read at the start, before anything else is asked for.</summary>
public static class AppData
{
    public const string FileName = "app.dat";

    public static AppDataInfo appDataInfo { get; private set; } = new();

    /// <summary>Is asked for the channel's configuration, whatever the file says: for those who try an update.</summary>
    public static string? otherServer { get; set; }

    /// <summary>Null until the file has been read.</summary>
    public static DefaultChannel? gameChannel { get; private set; }

    /// <exception cref="InvalidDataException">The file is there and can't be used: the game mustn't start.</exception>
    public static async Task InitAppDataAsync() =>
        DoInit(await WebRequestFile.WebRequestGet(Path.Combine(ResourcePathUtil.StreamingPath, FileName)));

    /// <summary>A build whose file is missing or empty is a test build. Otherwise whatever the file leaves out is empty.</summary>
    /// <exception cref="InvalidDataException">The text can't be used; no channel has been made of it.</exception>
    public static void DoInit(string? text)
    {
        appDataInfo = new()
        {
            channelID = "TEST0001",
            sdkID = 10000,
            orientation = "Portrait",
            requestChannelAPIUrl = true,
        };
        appDataInfo = Read(text ?? "") ?? appDataInfo;
        if (otherServer != null)
            (appDataInfo.requestChannelAPIUrl, appDataInfo.channelAPIUrls) = (true, [otherServer]);
        GameConfig.sdkID = appDataInfo.sdkID;
        gameChannel = ChannelFactory.CreateChannel(appDataInfo.buildChannel);
        gameChannel.Init();
    }

    /// <summary>Null for a text that says nothing.</summary>
    private static AppDataInfo? Read(string text)
    {
        try
        {
            var info = new DeserializerBuilder().WithDuplicateKeyChecking().Build().Deserialize<AppDataInfo?>(text);
            if (info != null)
                FillGaps(info);
            return info;
        }
        catch (YamlException exception)
        {
            string reason = exception.GetBaseException().Message;
            throw new InvalidDataException($"{FileName}, line {exception.Start.Line}: {reason}", exception);
        }
    }

    /// <summary>A name without a value gives null.</summary>
    private static void FillGaps(AppDataInfo info)
    {
        info.channelID ??= "";
        info.plugins ??= [];
        info.buildChannel ??= "";
        info.channelAPIUrls ??= [];
        info.orientation ??= "";
    }
}
