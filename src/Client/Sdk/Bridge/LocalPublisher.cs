/*
 * Plays the publisher with one made-up player who is kept in memory. Calls with a result go
 * through Later; logins end in LogIn, which builds the user and tells the Listener, while other
 * requests use the callbacks they were given. The account number and the bound flag describe the
 * next login, whereas user is null until a login's delay is over, and again after CloseAccount.
 */
using Engine;

/// <summary>
/// Replaces the publisher's services on machines without them. Answers after a short delay, as a server would, and
/// sends nothing.
/// </summary>
public class LocalPublisher : IPublisher
{
    private const int AnswerMilliseconds = 300;
    private const int NoLogin = 1001;

    private PublisherUser? user;
    /// <summary>
    /// The end of the OpenId, so raising it makes a new player: on a device "abc", "abc-1" is
    /// followed by "abc-2".
    /// </summary>
    private int account = 1;
    private bool isBound;
    private bool isRealNameVerified;

    public IPublisherListener? Listener { get; set; }

    /// <summary>
    /// False while nobody is logged in, since the pattern doesn't match null.
    /// </summary>
    public bool IsVisitor => user is { LoginType: LoginType.LOGIN_TYPE_VISITOR };

    public void Init(Action<PublisherIds> done, PublisherFailure failed)
    {
        string device = World.Current.Device.Id;
        Later(() => done(new(device, device, "", "")));
    }

    public void Login() => LogIn(LoginMode.NormalLogin);

    public void SwitchAccount()
    {
        // Raised at once but read when the timer fires, so two quick switches from account 1 both
        // log in as account 3.
        account++;
        isBound = false;
        LogIn(LoginMode.SwitchAccount);
    }

    public void BindVisitor()
    {
        // The account number stays, so the player keeps the OpenId while the login type becomes
        // LOGIN_TYPE_Zm.
        isBound = true;
        LogIn(LoginMode.AccountBind);
    }

    public void QueryAccountInfo(Action<JsonObject> done, PublisherFailure failed) =>
        WithUser(known => done(new() { ["openId"] = known.OpenId, ["nickName"] = known.NickName }), failed);

    public void CloseAccount(Action<string> done, PublisherFailure failed) =>
        WithUser(
            known =>
            {
                account++;
                isBound = false;
                // Cleared before the callback runs, so IsVisitor is already false there.
                user = null;
                done($"{known.NickName} is gone");
            },
            failed
        );

    public void Unbind(Action<PublisherUser> done, PublisherFailure failed) =>
        WithUser(
            known =>
            {
                isBound = false;
                // A changed copy: the OpenId, token and nickname stay as they were until the next
                // login.
                user = known with { LoginType = LoginType.LOGIN_TYPE_VISITOR };
                done(user);
            },
            failed
        );

    public void CheckRealName(Action<bool, bool> done, PublisherFailure failed) =>
        Later(() => done(isRealNameVerified, true));

    public void AuthenticateRealName() =>
        Later(() =>
        {
            // CheckRealName sees this at once, but the user's own flag is only set by the next
            // login.
            isRealNameVerified = true;
            Listener?.OnRealNameSuccess(isAdult: true);
        });

    public void BlockPersonalizedAds(bool block) { }

    public IRewardAd CreateRewardAd() => new LocalRewardAd();

    public void LogEvent(string name, string parameters) { }

    internal static void Later(Action answer) => TimeInfoManager.StartTimer(AnswerMilliseconds, 0, answer);

    private void LogIn(LoginMode mode) =>
        Later(() =>
        {
            user = new()
            {
                OpenId = $"{World.Current.Device.Id}-{account}",
                Token = Guid.NewGuid().ToString("N"),
                LoginType = isBound ? LoginType.LOGIN_TYPE_Zm : LoginType.LOGIN_TYPE_VISITOR,
                NickName = World.Current.Localization.Get(isBound ? "ACCOUNT_HERO" : "ACCOUNT_GUEST", account),
                IsLogin = true,
                IsRealNameVerified = isRealNameVerified,
                IsAdult = true,
            };
            Listener?.LoginSuccessCallback(user, mode);
        });

    private void WithUser(Action<PublisherUser> answer, PublisherFailure failed) =>
        Later(() =>
        {
            // Looked up after the delay, so what counts is who is logged in then, not at the time
            // of the call.
            if (user != null)
                answer(user);
            else
                failed(NoLogin, "Nobody is logged in");
        });
}
