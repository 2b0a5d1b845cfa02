using Engine;
using Lua;

/// <summary>
/// Lets scripts show films that reward the player, one at a time: each is loaded, shown, and released when it is
/// closed.
/// </summary>
public class ADFunctionManager : Singleton<ADFunctionManager>
{
    private const int LoadedCode = 2000;
    private const int CachedCode = 2001;
    private const int RefusedCode = -1;
    private const int UsualOrientation = 1;

    private IRewardAd? ad;
    private string adCode = "";
    private bool isLoaded;

    /// <summary>Gets the results of loading the present film.</summary>
    private Action<bool, int>? loading;

    /// <summary>Called for each event while a film is shown, see <see cref="RewardAdEvent"/>.</summary>
    public Action<int, bool, int>? showCB;

    /// <summary>The publisher's ids for this installation, as JSON.</summary>
    public string GetRegisterInfo() => ZmSDKCallbackMessage.registerInfo;

    /// <param name="func">Called with (ok, codeID, code).</param>
    /// <returns>True if the film was loaded already.</returns>
    public bool LoadRewardADForLua(
        string codeID,
        string userID,
        string rewardID,
        int count,
        string extra,
        FunctionHandle? func,
        int or = 0
    )
    {
        if (GetRewardAD(codeID) != null)
        {
            ScriptHelp.Tell(func, true, codeID, LoadedCode);
            return true;
        }
        LoadRewardAd(
            new(codeID, OrientationOf(or), userID, rewardID, count, extra),
            (ok, code) => ScriptHelp.Tell(func, ok, codeID, code)
        );
        return false;
    }

    /// <summary>Shows a film as soon as it is there.</summary>
    /// <param name="func">
    /// Called with (event, codeID, flag, 0) during the film, or (code, codeID, false) without one.
    /// </param>
    public void ShowAndLoadRewardAd(
        string codeID,
        string userID,
        string rewardID,
        int count,
        string extra,
        FunctionHandle? func,
        int or = 0
    )
    {
        if (GetRewardAD(codeID) != null)
            Show();
        else
            LoadRewardAd(new(codeID, OrientationOf(or), userID, rewardID, count, extra), OnLoading);

        void Show() =>
            ShowRewardAdByID(codeID, (code, flag, retCode) => ScriptHelp.Tell(func, code, codeID, flag, retCode));

        void OnLoading(bool ok, int code)
        {
            if (!ok)
                ScriptHelp.Tell(func, code, codeID, false);
            else if (code == LoadedCode)
                Show();
        }
    }

    public void ClearAD()
    {
        if (isLoaded)
            ReleaseAdObject();
        showCB = null;
    }

    /// <summary>Releases the present film. If it is still loading, its callback is told that this has failed.</summary>
    public void ReleaseAdObject() => Release(RefusedCode);

    internal IRewardAd? GetRewardAD(string codeID) => isLoaded && adCode == codeID ? ad : null;

    internal void ShowRewardAdByID(string codeID, Action<int, bool, int> rCB)
    {
        if (GetRewardAD(codeID) is not { } loaded)
            return;
        showCB = rCB;
        loaded.Show();
    }

    internal void LoadRewardAd(RewardAdRequest request, Action<bool, int> cb)
    {
        if (ad != null)
        {
            cb(false, RefusedCode);
            return;
        }
        IRewardAd made = ZmSDKManager.Instance.Publisher.CreateRewardAd();
        (ad, adCode, isLoaded, loading) = (made, request.CodeID, false, cb);
        made.Loaded = () => Hear(made, OnLoaded);
        made.Cached = () => Hear(made, OnCached);
        made.LoadFailed = (code, message) => Hear(made, () => OnLoadFailed(code, message));
        made.Happened = (what, flag) => Hear(made, () => OnHappened(what, flag));
        made.Load(request);
    }

    /// <summary>0 stands for the default.</summary>
    private static int OrientationOf(int wanted) => wanted == 0 ? UsualOrientation : wanted;

    /// <summary>Runs work on the main thread, unless the film has been released by then.</summary>
    private void Hear(IRewardAd from, Action work) =>
        DispatcherEx.RunOnMainThread(() =>
        {
            if (from == ad)
                work();
        });

    private void OnLoaded()
    {
        if (isLoaded)
            return;
        isLoaded = true;
        Log.Info("OnRewardVideoAdLoad");
        Guard.Tell(loading, true, LoadedCode);
    }

    private void OnCached()
    {
        Log.Info("OnRewardVideoAdCached");
        Guard.Tell(loading, true, CachedCode);
    }

    private void OnLoadFailed(int code, string message)
    {
        Log.Info($"OnRewardVideoAdError-- code : {code}--message : {message}");
        if (!isLoaded)
            Release(code);
    }

    private void OnHappened(RewardAdEvent what, bool flag)
    {
        if (what == RewardAdEvent.Closed)
            ReleaseAdObject(); // Before the callback, in which scripts may load the next film.
        Guard.Tell(showCB, (int)what, flag, 0);
    }

    private void Release(int code)
    {
        Action<bool, int>? waiting = isLoaded ? null : loading;
        ad?.Dispose();
        (ad, isLoaded, loading) = (null, false, null);
        Guard.Tell(waiting, false, code);
    }
}
