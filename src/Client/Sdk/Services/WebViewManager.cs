using System.Diagnostics.CodeAnalysis;
using Engine;
using Korvane;
using Lua;

/// <summary>Shows web pages in front of the game, and disables the game's back key meanwhile.</summary>
public class WebViewManager : Singleton<WebViewManager>
{
    /// <summary>How long the back key stays disabled after a page, so that it doesn't close a panel as well.</summary>
    private const int BackKeyRestMilliseconds = 2000;

    private WebView? webView;
    private long backKeyTimer;
    private int latestPage;

    /// <summary>The address of the publisher's survey.</summary>
    public string defaultUrl => "https://example.com";

    public WebView WebViewCom
    {
        get
        {
            if (!webView.IsAlive())
                MakeWebView();
            return webView;
        }
    }

    /// <param name="url">The page's address.</param>
    /// <param name="cb">Called with true when the page is closed, or with false as soon as it can't be shown.</param>
    public void LoadWebViewWithUrl(string? url, FunctionHandle? cb) =>
        LoadWebViewWithUrl(
            url,
            view =>
            {
                ScriptHelp.Tell(cb, view != null);
                return true;
            }
        );

    /// <param name="url">The page's address.</param>
    /// <param name="handler">Returns whether the page may close; called with null if it can't be shown.</param>
    internal void LoadWebViewWithUrl(string? url, Func<WebView?, bool> handler)
    {
        WebView view = WebViewCom;
        int page = 0;
        bool hasFailed = false;
        bool wasAsked = false;
        if (!view.Show(url, Fail))
        {
            handler(null);
            return;
        }
        page = ++latestPage;
        view.ShouldClose += CloseOnce;
        TimeInfoManager.StopTimer(backKeyTimer);
        GameManager.Instance?.enableEscapeKey = false;

        // By then the player may have closed the page, or opened another one, which stays.
        void Fail()
        {
            hasFailed = true;
            if (page == latestPage)
                view.Close();
            else if (!wasAsked)
                CloseOnce(view);
        }

        bool CloseOnce(WebView closing)
        {
            wasAsked = true;
            closing.ShouldClose -= CloseOnce;
            return handler(hasFailed ? null : closing);
        }
    }

    [MemberNotNull(nameof(webView))]
    private void MakeWebView()
    {
        SceneObject home = World.Current.Find(nameof(WebViewManager)) ?? new(nameof(WebViewManager));
        home.KeepAcrossScenes();
        webView = home.GetOrAddComponent<WebView>();
        webView.ShouldClose += OnCloseWebView;
    }

    private bool OnCloseWebView(WebView closing)
    {
        TimeInfoManager.StopTimer(backKeyTimer);
        backKeyTimer = TimeInfoManager.StartTimer(
            BackKeyRestMilliseconds,
            0,
            () => GameManager.Instance?.enableEscapeKey = true
        );
        return true;
    }
}
