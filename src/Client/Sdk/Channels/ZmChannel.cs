/// <summary>The publisher's own channel.</summary>
public class ZmChannel : DefaultChannel
{
    public override void Init()
    {
        // Assigned here and not in a constructor, so both values are empty until Init runs, and a
        // subclass that sets them in its constructor has them overwritten. CrashlogPlugin starts
        // no reports while the id is empty.
        crashlogAndroidID = "zm-android";
        androidUrl = "https://game.example/download";
        base.Init();
    }

    public virtual string GetSDKChannelName() => "qzwo";

    public virtual string GetChannelNormalizedID() => "em0=";

    public virtual string GetAPPName() => "Tollmere_android";
}

// Channels with the publisher's services in the stores of others.

public class ZmWqChannel : ZmChannel
{
    public override string GetSDKChannelName() => "qxvo";
}

public class ZmJvqChannel : ZmChannel
{
    public override string GetSDKChannelName() => "zoqe";
}

/// <summary>
/// Overrides the normalized ID and the app name too, which the sibling channels inherit from
/// ZmChannel.
/// </summary>
public class ZmXQRVChannel : ZmChannel
{
    public override string GetSDKChannelName() => "xqrv";

    public override string GetChannelNormalizedID() => "eHFydg==";

    public override string GetAPPName() => "Tollmere_android_5308";
}

public class ZmWzxChannel : ZmChannel
{
    public override string GetSDKChannelName() => "vozqir";
}
