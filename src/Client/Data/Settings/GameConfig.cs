using Engine;
using KvPackSystem;
using Lua;

/// <summary>Settings of the whole client: its version, language and channel. Scripts use them as well.</summary>
public static class GameConfig
{
    private const string VersionTable = "gameVersion";

    public static string language = "zh-CN";
    public static string defaultChannelID = "TEST0001";

    /// <summary>The channel that the publisher's services name.</summary>
    public static string channelID = "TEST0001";
    public static int sdkID = 10000;
    public static GameVersionConfig gameVersion = new();

    public static LuaConfig luaConfig { get; } = new();

    /// <summary>The game's number in its store.</summary>
    public static string appStoreAPPID =>
        AppData.gameChannel?.GetAppStoreAPPID()
        ?? throw new InvalidOperationException($"{AppData.FileName} has not been read yet");

    public static string deviceID => World.Current.Device.Id;

    /// <summary>Reads the game's version out of the packs.</summary>
    /// <exception cref="InvalidDataException">
    /// There is no version table: the game mustn't go on with an invented version.
    /// </exception>
    public static void Load(Action? loaded)
    {
        // Read as text: as a number, 2.10 would become 2.1.
        if (ConfigLoader.Instance.LoadCSVFileInJson(VersionTable, asTexts: true) is not [JsonObject row, ..])
            throw new InvalidDataException(
                $"The table \"{VersionTable}\", which tells the game's version, is missing or empty"
            );
        gameVersion.ReadConfig(row);
        Guard.Tell(loaded);
    }

    public static void SetLuaConfig(TableHandle lt) => luaConfig.From(lt);

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public static void Init(TableHandle? lt) { }

    /// <summary>The version of the game that is installed.</summary>
    public class GameVersionConfig
    {
        public string main = "1.0";
        public string full = "1.0.0";

        public void ReadConfig(JsonObject row)
        {
            main = row.GetString("main");
            full = row.GetString("full");
        }
    }

    /// <summary>Switches that scripts set for each other.</summary>
    public class LuaConfig
    {
        public bool enableGateSync;

        public void From(TableHandle lt) => enableGateSync = lt.GetBooleanLoosely("enableGateSync");
    }
}
