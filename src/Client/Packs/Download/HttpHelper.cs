using System.Collections;
using System.Net;
using System.Text;
using Engine;
using Korvane;

/// <summary>Single requests to servers on the web, for the launcher and for scripts.</summary>
public static class HttpHelper
{
    // These requests block the game, and scripts that take much longer are aborted.
    private static readonly TimeSpan longestStop = TimeSpan.FromSeconds(5);

    /// <summary>Requests a page without blocking the game.</summary>
    /// <param name="cb">Gets the answer, or null if the request fails.</param>
    public static void RequestWWW(string url, int timeoutSec, Action<string?>? cb) =>
        GameManager.Instance!.StartRoutine(RequestUrl(url, timeoutSec, cb));

    /// <inheritdoc cref="RequestWWW"/>
    public static IEnumerator RequestUrl(string url, int timeoutSec, Action<string?>? cb)
    {
        Log.Info($"RequestUrl {url} timeoutSec {timeoutSec}");
        Task<string> request = Get(url, timeoutSec);
        yield return request;
        if (request.IsFaulted || request.IsCanceled)
            Log.Warning($"WWW {url} error {request.Exception?.GetBaseException().Message ?? "timeout"}");
        cb?.Invoke(request.IsCompletedSuccessfully ? request.Result : null);
    }

    /// <summary>The answer; null if the request fails, which is logged.</summary>
    internal static async Task<string?> RequestUrl(string url, int timeoutSec)
    {
        try
        {
            return await Get(url, timeoutSec);
        }
        catch (Exception exception) when (WebRequestFile.IsFailure(exception))
        {
            Log.Warning($"{exception.Message}\nURL:'{url}'");
            return null;
        }
    }

    /// <summary>Whether a URL exists. Blocks the game until the server answers.</summary>
    public static bool IsUrlExist(string url, int timeOutMS)
    {
        try
        {
            using var patience = new CancellationTokenSource(Shorter(TimeSpan.FromMilliseconds(timeOutMS)));
            using HttpResponseMessage answer = World.Current.Http.Send(
                new(HttpMethod.Head, url),
                HttpCompletionOption.ResponseHeadersRead,
                patience.Token
            );
            if (answer.StatusCode == HttpStatusCode.OK)
                return true;
            Log.Info($"{url} doesn't exist: {(int)answer.StatusCode} {answer.ReasonPhrase}");
        }
        catch (Exception exception) when (WebRequestFile.IsFailure(exception))
        {
            Log.Info($"{url} doesn't exist: {exception.Message}");
        }
        return false;
    }

    /// <summary>Posts a form. Blocks the game until the server answers.</summary>
    /// <param name="luafuc">Gets the answer; an empty text if the server can't be reached, which also throws.</param>
    /// <exception cref="HttpRequestException">The server can't be reached, or answers with an error.</exception>
    public static void HttpPost(string url, string postDataStr, Action<string>? luafuc)
    {
        using var patience = new CancellationTokenSource(longestStop);
        using var request = new HttpRequestMessage(HttpMethod.Post, url)
        {
            Content = new StringContent(postDataStr, Encoding.UTF8, "application/x-www-form-urlencoded"),
        };
        string text;
        try
        {
            using HttpResponseMessage answer = World.Current.Http.Send(request, patience.Token);
            answer.EnsureSuccessStatusCode();
            text = answer.Content.ReadAsStringAsync(patience.Token).GetAwaiter().GetResult();
        }
        catch (HttpRequestException exception)
            when (exception.HttpRequestError
                    is HttpRequestError.ConnectionError
                        or HttpRequestError.NameResolutionError
                        or HttpRequestError.SecureConnectionError
            )
        {
            Guard.TellFrom(nameof(HttpPost), luafuc, "");
            throw new HttpRequestException("request.GetRequestStream() fail: " + exception.Message, exception);
        }
        Guard.TellFrom(nameof(HttpPost), luafuc, text);
    }

    /// <summary>Escapes a text for use in a URL.</summary>
    public static string EscapeURL(string url) => Uri.EscapeDataString(url);

    private static async Task<string> Get(string url, int timeoutSec)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSec));
        return await World.Current.Http.GetStringAsync(url, patience.Token);
    }

    /// <summary>The shorter of a timeout and <see cref="longestStop"/>. A negative timeout stands for none.</summary>
    private static TimeSpan Shorter(TimeSpan wanted) =>
        wanted >= TimeSpan.Zero && wanted < longestStop ? wanted : longestStop;
}
