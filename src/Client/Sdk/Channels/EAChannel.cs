/// <summary>The channel of Europe and America.</summary>
public class EAChannel : WDChannel
{
    public EAChannel()
    {
        channelAPIUrls = ServersOf("ea");
        allowedLanguages = ["en-US", "zh-CN", "rus-RUS", "de-DE"];
        language = "en-US";
    }
}
