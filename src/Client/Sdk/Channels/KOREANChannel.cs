/// <summary>The channel of Korea.</summary>
public class KOREANChannel : DefaultChannel
{
    public KOREANChannel()
    {
        channelAPIUrls = ServersOf("korea");
        language = "korean";
    }
}
