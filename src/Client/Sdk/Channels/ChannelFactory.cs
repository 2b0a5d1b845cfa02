using Engine;

/// <summary>Makes the channel that a build is for.</summary>
public static class ChannelFactory
{
    private const string ChannelSuffix = "Channel";

    /// <summary>"android_Fair_2" stands for FairChannel. Without such a class, it is the default channel.</summary>
    public static DefaultChannel CreateChannel(string? buildChannel)
    {
        string[] parts = (buildChannel ?? "").Split('_');
        Type? type = parts.Length > 1 ? World.Current.Types.Find(parts[1] + ChannelSuffix) : null;
        return type?.IsAssignableTo(typeof(DefaultChannel)) == true
            ? (DefaultChannel)Activator.CreateInstance(type)!
            : new();
    }
}
