/// <summary>The channel of builds that people make for themselves.</summary>
public class DesktopChannel : WDChannel
{
    public DesktopChannel()
    {
        language = "en-US";
        allowedLanguages = ["en-US", "zh-CN"];
    }
}
