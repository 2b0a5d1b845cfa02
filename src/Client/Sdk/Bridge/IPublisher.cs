/// <summary>
/// The publisher's own services: accounts, proofs of age, advertisements and a record of what players do. Answers may come on
/// any thread.
/// </summary>
public interface IPublisher
{
    /// <summary>Hears what the services tell by themselves, and how logins end.</summary>
    IPublisherListener? Listener { get; set; }

    bool IsVisitor { get; }

    void Init(Action<PublisherIds> done, PublisherFailure failed);

    // These three end in a login.

    void Login();

    void SwitchAccount();

    /// <summary>Makes a visitor's account a lasting one.</summary>
    void BindVisitor();

    void QueryAccountInfo(Action<JsonObject> done, PublisherFailure failed);

    void CloseAccount(Action<string> done, PublisherFailure failed);

    void Unbind(Action<PublisherUser> done, PublisherFailure failed);

    /// <summary>Asks what is known of who uses this device: whether the real name is, and whether it is an adult's.</summary>
    void CheckRealName(Action<bool, bool> done, PublisherFailure failed);

    /// <summary>Asks the player for the real name.</summary>
    void AuthenticateRealName();

    void BlockPersonalizedAds(bool block);

    IRewardAd CreateRewardAd();

    /// <param name="name">The kind of event.</param>
    /// <param name="parameters">A JSON object.</param>
    void LogEvent(string name, string parameters);
}

public delegate void PublisherFailure(int code, string message);

/// <summary>Whom the publisher's services tell. Calls come on any thread.</summary>
public interface IPublisherListener
{
    void LoginSuccessCallback(PublisherUser user, LoginMode mode);

    void LoginFailCallback(int code, string message, LoginMode mode);

    void OnRealNameSuccess(bool isAdult);

    void OnRealNameFail(int code, string message);

    /// <param name="wasShown">The services have told the player themselves.</param>
    /// <param name="minutesLeft">How long the player may go on today.</param>
    void OnPlayTimeLimit(bool wasShown, int minutesLeft);
}
