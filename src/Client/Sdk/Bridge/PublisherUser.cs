/// <summary>A player who has logged in to the publisher's service.</summary>
public sealed record PublisherUser
{
    public string OpenId { get; init; } = "";

    /// <summary>Proves the login to the game's server. Must not be logged.</summary>
    public string Token { get; init; } = "";
    public LoginType LoginType { get; init; }
    public string NickName { get; init; } = "";
    public string Avatar { get; init; } = "";
    public bool IsLogin { get; init; }
    public string Mobile { get; init; } = "";
    public bool IsRealNameVerified { get; init; }
    public bool IsAdult { get; init; }

    public override string ToString() => $"{NickName} ({OpenId})";
}

/// <summary>What kind of account it is. Scripts get the names and the numbers.</summary>
public enum LoginType
{
    LOGIN_TYPE_VISITOR = 1,
    LOGIN_TYPE_Zm = 3,
    LOGIN_TYPE_PHONE = 4,
    LOGIN_TYPE_APPLE = 5,
}

/// <summary>What led to a login. Scripts get the names.</summary>
public enum LoginMode
{
    NormalLogin,
    AccountBind,
    SwitchAccount,
}

/// <summary>The publisher's ids for this installation of the game.</summary>
public sealed record PublisherIds(string DeviceID, string InstallID, string SsID, string UserUniqueID);
