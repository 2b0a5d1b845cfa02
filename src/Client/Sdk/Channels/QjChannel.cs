/// <summary>The portals of the game's own country.</summary>
public class QjChannel : DefaultChannel
{
    public QjChannel() => channelAPIUrls = ServersOf("home");
}

// The same channel under the other names that builds use.

public class QjMIXChannel : QjChannel { }

public class QjRAWChannel : QjChannel { }

public class QjJxChannel : QjChannel { }

public class SDKChannel : QjChannel { }
