using KetamaHash.Utils;

/// <summary>Chooses among the game's servers.</summary>
public static class KetamaHashHelper
{
    private const int PointsPerServer = 160;

    /// <summary>The same key gives the same server, as long as that one is in the list.</summary>
    public static string GetServerIP(string key)
    {
        var servers = (JsonArray)Const.serverConfig["serverList"]!;
        return new KetamaNodeLocator(
            servers.Select(server => $"{((JsonObject)server!)["ip"]}"),
            PointsPerServer
        ).GetPrimary(key);
    }
}
