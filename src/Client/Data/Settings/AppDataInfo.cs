/// <summary>The settings of a build, from its file "app.dat". The names are those in the file.</summary>
public class AppDataInfo
{
    /// <summary>Used if the publisher's services name no channel.</summary>
    public string channelID { get; set; } = "";

    /// <summary>Which publisher's services the build uses.</summary>
    public int sdkID { get; set; }

    /// <summary>The plugins to start, by name.</summary>
    public List<string> plugins { get; set; } = [];

    /// <summary>See <see cref="ChannelFactory.CreateChannel"/>.</summary>
    public string buildChannel { get; set; } = "";

    /// <summary>Whether to request the channel's configuration and updates.</summary>
    public bool requestChannelAPIUrl { get; set; }

    /// <summary>Takes the place of the channel's own addresses, unless it is empty.</summary>
    public List<string> channelAPIUrls { get; set; } = [];

    /// <summary>"Portrait" or "Landscape".</summary>
    public string orientation { get; set; } = "";
}
