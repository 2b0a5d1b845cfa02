using YamlDotNet.Core;
using YamlDotNet.Serialization;

/// <summary>The settings of this build, which are read first at start-up.</summary>
public static class AppData
{
    public const string FileName = "app.dat";

    public static AppDataInfo appDataInfo { get; private set; } = new();

    /// <summary>A configuration server to use in place of the file's and the channel's, for trying an update.</summary>
    public static string? otherServer { get; set; }

    /// <summary>Null until the file has been read.</summary>
    public static DefaultChannel? gameChannel { get; private set; }

    /// <exception cref="InvalidDataException">The file exists but is invalid: the game mustn't start.</exception>
    public static async Task InitAppDataAsync() =>
        DoInit(await WebRequestFile.WebRequestGet(Path.Combine(ResourcePathUtil.StreamingPath, FileName)));

    /// <summary>A build whose file is missing or empty is a test build. Fields left out of a file are empty.</summary>
    /// <exception cref="InvalidDataException">The text is invalid; no channel was created.</exception>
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

    /// <summary>Null for an empty text.</summary>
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

    /// <summary>A key without a value is read as null.</summary>
    private static void FillGaps(AppDataInfo info)
    {
        info.channelID ??= "";
        info.plugins ??= [];
        info.buildChannel ??= "";
        info.channelAPIUrls ??= [];
        info.orientation ??= "";
    }
}
