/// <summary>
/// The publisher's services: accounts, age checks, advertisements and statistics. Callbacks may come on any thread.
/// </summary>
public interface IPublisher
{
    /// <summary>Gets the results of logins, and what the services report unasked.</summary>
    IPublisherListener? Listener { get; set; }

    bool IsVisitor { get; }

    void Init(Action<PublisherIds> done, PublisherFailure failed);

    // The results of these three go to the listener.

    void Login();

    void SwitchAccount();

    /// <summary>Turns a visitor's account into a permanent one.</summary>
    void BindVisitor();

    void QueryAccountInfo(Action<JsonObject> done, PublisherFailure failed);

    void CloseAccount(Action<string> done, PublisherFailure failed);

    void Unbind(Action<PublisherUser> done, PublisherFailure failed);

    /// <summary>Gives whether the player's real name is known, and whether the player is an adult.</summary>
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

/// <summary>Gets the reports of the publisher's services, on any thread.</summary>
public interface IPublisherListener
{
    void LoginSuccessCallback(PublisherUser user, LoginMode mode);

    void LoginFailCallback(int code, string message, LoginMode mode);

    void OnRealNameSuccess(bool isAdult);

    void OnRealNameFail(int code, string message);

    /// <param name="wasShown">Whether the services have told the player already.</param>
    /// <param name="minutesLeft">How many minutes the player may go on today.</param>
    void OnPlayTimeLimit(bool wasShown, int minutesLeft);
}
