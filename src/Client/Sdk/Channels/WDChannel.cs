/// <summary>The wide world: players choose among languages.</summary>
public class WDChannel : DefaultChannel
{
    public WDChannel() => enableMultiLanguage = true;
}
