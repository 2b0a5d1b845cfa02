/// <summary>A publisher whose answers are triggered by the test, on any thread.</summary>
public sealed class FakePublisher : IPublisher
{
    public IPublisherListener? Listener { get; set; }

    public bool IsVisitor { get; set; }

    /// <summary>The recorded calls, in order.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>
    /// Belongs to the latest question that takes an answer, as does Fail. The next such question
    /// replaces both, so a test that wants to answer an older one has to keep it.
    /// </summary>
    public Action? Succeed { get; private set; }

    public PublisherFailure? Fail { get; private set; }

    public FakeAd? Ad { get; private set; }

    /// <summary>
    /// Answers nothing by itself: the made-up IDs reach the caller only when the test calls
    /// Succeed.
    /// </summary>
    public void Init(Action<PublisherIds> done, PublisherFailure failed) =>
        Ask("Init", () => done(new("d", "i", "s", "u")), failed);

    /// <summary>
    /// Takes no callbacks, so it is only recorded, and Succeed and Fail keep their earlier values.
    /// </summary>
    public void Login() => Asked.Add("Login");

    public void SwitchAccount() => Asked.Add("SwitchAccount");

    public void BindVisitor() => Asked.Add("BindVisitor");

    /// <summary>
    /// The object is built when Succeed is called, so two calls hand out two separate ones.
    /// </summary>
    public void QueryAccountInfo(Action<JsonObject> done, PublisherFailure failed) =>
        Ask("QueryAccountInfo", () => done(new() { ["mobile"] = "555-0100" }), failed);

    public void CloseAccount(Action<string> done, PublisherFailure failed) =>
        Ask("CloseAccount", () => done("bye"), failed);

    public void Unbind(Action<PublisherUser> done, PublisherFailure failed) =>
        Ask("Unbind", () => done(new() { NickName = "Ann", OpenId = "7" }), failed);

    public void CheckRealName(Action<bool, bool> done, PublisherFailure failed) =>
        Ask("CheckRealName", () => done(true, false), failed);

    public void AuthenticateRealName() => Asked.Add("AuthenticateRealName");

    public void BlockPersonalizedAds(bool block) => Asked.Add($"BlockPersonalizedAds {block}");

    /// <summary>
    /// Not recorded in Asked. The new film takes the place of the last one in Ad, without disposing
    /// of it.
    /// </summary>
    public IRewardAd CreateRewardAd() => Ad = new FakeAd();

    public void LogEvent(string name, string parameters) => Asked.Add($"{name} {parameters}");

    /// <summary>
    /// Records the question and keeps both answers for the test, which picks one and the thread to
    /// call it on.
    /// </summary>
    private void Ask(string what, Action succeed, PublisherFailure fail)
    {
        Asked.Add(what);
        (Succeed, Fail) = (succeed, fail);
    }

    /// <summary>
    /// The code under test sets the callbacks, and the test raises them. Load and Show raise none
    /// themselves.
    /// </summary>
    public sealed class FakeAd : IRewardAd
    {
        public Action? Loaded { get; set; }
        public Action? Cached { get; set; }
        public PublisherFailure? LoadFailed { get; set; }
        public Action<RewardAdEvent, bool>? Happened { get; set; }
        public RewardAdRequest? Request { get; private set; }
        /// <summary>
        /// A count instead of a flag, so that showing a film twice is noticed.
        /// </summary>
        public int Shows { get; private set; }
        public bool IsDisposed { get; private set; }

        public void Load(RewardAdRequest request) => Request = request;

        public void Show() => Shows++;

        public void Dispose() => IsDisposed = true;
    }
}
