/// <summary>The channel of builds that people make for themselves.</summary>
public class DesktopChannel : DefaultChannel
{
    public DesktopChannel() => language = "en-US";
}
