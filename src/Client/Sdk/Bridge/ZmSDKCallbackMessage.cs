/// <summary>Hears what the publisher's services report by themselves.</summary>
public class ZmSDKCallbackMessage
{
    public static bool checkVersionOK;

    public static ZmSDKCallbackMessage Instance { get; } = new();

    public bool RequireIDFA() => false;
}
