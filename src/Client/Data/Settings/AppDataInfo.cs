/// <summary>What a build is for, as its file "app.dat" says. The names are those in the file.</summary>
public class AppDataInfo
{
    /// <summary>Counts where the publisher's services name no other.</summary>
    public string channelID { get; set; } = "";

    /// <summary>Which publisher's services the build uses.</summary>
    public int sdkID { get; set; }

    /// <summary>The plugins to start, by name.</summary>
    public List<string> plugins { get; set; } = [];

    /// <summary>See <see cref="ChannelFactory.CreateChannel"/>.</summary>
    public string buildChannel { get; set; } = "";

    /// <summary>Asks for the channel's configuration, and for updates.</summary>
    public bool requestChannelAPIUrl { get; set; }

    /// <summary>Takes the place of the channel's own addresses, unless it is empty.</summary>
    public List<string> channelAPIUrls { get; set; } = [];

    /// <summary>"Portrait" or "Landscape".</summary>
    public string orientation { get; set; } = "";
}
