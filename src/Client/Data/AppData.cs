/// <summary>What this build is for: read at the start, before anything else is asked for.</summary>
public static class AppData
{
    public const string FileName = "app.dat";

    public static AppDataInfo appDataInfo { get; private set; } = new();

    /// <summary>Null until the file has been read.</summary>
    public static DefaultChannel? gameChannel { get; private set; }

    /// <exception cref="InvalidDataException">The file is there and can't be used: the game mustn't start.</exception>
    public static async Task InitAppDataAsync() =>
        DoInit(await WebRequestFile.WebRequestGet(Path.Combine(ResourcePathUtil.StreamingPath, FileName)));

    /// <summary>A build without the file is a test build. With one, whatever it leaves out is empty.</summary>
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
        if (!string.IsNullOrWhiteSpace(text))
            appDataInfo = YamlRecord.Read<AppDataInfo>(text, FileName);
        GameConfig.sdkID = appDataInfo.sdkID;
        gameChannel = ChannelFactory.CreateChannel(appDataInfo.buildChannel);
        gameChannel.Init();
    }
}
