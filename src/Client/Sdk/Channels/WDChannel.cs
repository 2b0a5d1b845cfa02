/// <summary>The base of international channels, where players may choose their language.</summary>
public class WDChannel : DefaultChannel
{
    public WDChannel() => enableMultiLanguage = true;
}
