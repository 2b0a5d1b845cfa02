/// <summary>The channel of Japan.</summary>
public class JAPANChannel : DefaultChannel
{
    public JAPANChannel()
    {
        channelAPIUrls = ServersOf("japan");
        // Multiple languages stay disabled here, so SetLanguage stores ja-JP on the first run.
        language = "ja-JP";
        defaultChannelID = "japan";
    }
}
