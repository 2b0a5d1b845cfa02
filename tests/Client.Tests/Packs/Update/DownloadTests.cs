/*
 * Runs RangedDownloader and the HTTP helpers against a local WebServer that can be made to fail.
 * The constructor puts a ten-byte file into the server's folder, and Download fetches it to target
 * while the world is stepped, until the callback has come exactly once. A test prepares a partial
 * target or sets server.Interfere beforehand, then compares the file, the byte counts and the
 * requests that the server noted.
 */
using System.Net;
using System.Text;
using Engine;
using Updates;

/// <summary>Downloads of a file from an unreliable server.</summary>
public sealed class DownloadTests : WorldTest
{
    /// <summary>
    /// One byte per digit, and each digit is its own offset: a download that resumes at 3 has to
    /// begin with "3".
    /// </summary>
    private const string Content = "0123456789";

    private readonly string home = Directory.CreateTempSubdirectory("download").FullName;
    private readonly WebServer server;
    private readonly string target;
    /// <summary>
    /// Counts the callbacks of one test, as xUnit creates a new object for each. It is not reset,
    /// so a test can call Download once.
    /// </summary>
    private int finished;

    public DownloadTests()
    {
        Directory.CreateDirectory(Path.Combine(home, "server"));
        File.WriteAllText(Path.Combine(home, "server/file"), Content);
        server = new(Path.Combine(home, "server"));
        target = Path.Combine(home, "file");
    }

    public override void Dispose()
    {
        // The server stops before the folder it serves is deleted.
        server.Dispose();
        base.Dispose();
        Directory.Delete(home, recursive: true);
    }

    private RangedDownloader Download(string name = "file")
    {
        var download = new RangedDownloader(
            $"{server.FilesUrl}/{name}",
            Content.Length,
            target,
            null,
            () => finished++
        );
        WaitUntil(() => finished > 0);
        // One more step gives a mistaken second callback the chance to show up in the count.
        World.Step();
        Assert.Equal(1, finished);
        return download;
    }

    [Theory]
    [InlineData("", "/files/file")]
    [InlineData("012", "/files/file from 3")]
    [InlineData("0123456789", null)]
    public void Only_what_is_missing_is_asked_for(string known, string? request)
    {
        if (known != "")
            File.WriteAllText(target, known);
        // The total is static and may hold bytes of earlier downloads, so the difference is
        // checked. Bytes already on disk count too: with all ten known there is no request, yet
        // both numbers are 10.
        long before = Downloader.totalCompletedLen;
        RangedDownloader download = Download();
        Assert.Equal(Content, File.ReadAllText(target));
        Assert.Equal(request, server.Requests.SingleOrDefault());
        Assert.Equal((10, 10), (download.completedLen, Downloader.totalCompletedLen - before));
    }

    [Fact]
    public void A_connection_that_breaks_is_taken_up_where_it_broke()
    {
        server.Interfere = context =>
        {
            // The list already holds the current request, so the first one is cut off and the
            // second gets the server's normal answer.
            if (server.Requests.Count > 1)
                return false;
            context.Response.ContentLength64 = Content.Length;
            context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(Content[..4]));
            context.Response.OutputStream.Flush();
            // The connection is cut only once the four bytes are on disk; otherwise the second
            // request could start at another offset than 4.
            SpinWait.SpinUntil(() => File.Exists(target) && new FileInfo(target).Length == 4);
            context.Response.Abort();
            return true;
        };
        RangedDownloader download = Download();
        Assert.Equal(Content, File.ReadAllText(target));
        Assert.Equal(["/files/file", "/files/file from 4"], server.Requests);
        Assert.Equal(10, download.completedLen);
    }

    [Theory]
    [InlineData("0123456789", "0123456789")] // The server ignores the requested range.
    [InlineData("0123", "0123")]
    [InlineData("0123456789 and much more", "0123456789 and much more")] // The caller checks the length.
    public void A_full_answer_takes_the_place_of_a_part(string sent, string expected)
    {
        // These three bytes make the client ask for a range, but the answer is a plain 200 with a
        // whole body. It has to replace them, not follow them, and completedLen must forget them:
        // the longest answer gives 24, not 27.
        File.WriteAllText(target, "xxx");
        server.Interfere = context =>
        {
            context.Response.Close(Encoding.UTF8.GetBytes(sent), willBlock: true);
            return true;
        };
        RangedDownloader download = Download();
        Assert.Equal(expected, File.ReadAllText(target));
        Assert.Equal(expected.Length, download.completedLen);
    }

    [Fact]
    public void An_error_page_is_no_file()
    {
        // The callback comes after a failure as well, or Download would wait in vain.
        Download("nothing");
        Assert.False(File.Exists(target));
        Assert.Contains(Logged, entry => entry.Text.Contains("Status Code: 404"));
    }

    [Fact]
    public async Task Scripts_ask_the_web_and_the_game_but_not_this_machine()
    {
        server.Configuration = """{ "code": 200 }""";
        Assert.True(HttpHelper.IsUrlExist(server.FilesUrl + "/file", 3000));
        Assert.False(HttpHelper.IsUrlExist(server.FilesUrl + "/nothing", 3000));
        string? answer = null;
        HttpHelper.HttpPost(server.ConfigurationUrl, "a=b", text => answer = text);
        Assert.Equal(server.Configuration, answer);
        Assert.Throws<HttpRequestException>(() => HttpHelper.HttpPost("http://127.0.0.1:1", "", text => answer = text));
        // The callback is given an empty text before the exception reaches the caller, so the
        // earlier answer does not remain.
        Assert.Equal("", answer);
        Assert.Equal("a%20b%2B", HttpHelper.EscapeURL("a b+"));

        // Returning true claims the request without answering it. This stays in force, so the
        // request below can end by its timeout alone, which gives null and no exception.
        server.Interfere = _ => true; // Never answers.
        Assert.False(HttpHelper.IsUrlExist(server.FilesUrl + "/file", 100));

        Task<string?> silent = HttpHelper.RequestUrl(server.ConfigurationUrl, timeoutSec: 1);
        WaitUntil(() => silent.IsCompleted);
        Assert.Null(await silent);

        var file = new WebRequestFile("/etc/hostname");
        WaitUntil(() => !file.MoveNext());
        Assert.False(file.exist);
    }

    [Fact]
    public void Each_who_asks_for_a_file_is_answered_once_even_if_others_wait_for_it_too()
    {
        AppFacade.Instance.AddManager<KvPackSystem.ResourceManager>();
        var answers = new List<string>();
        var file = new WebRequestFile(server.FilesUrl + "/file");
        // This callback throws, and still the second one and the waiting routine must each be
        // served once, with a single error logged.
        file.LoadFile((_, _) => throw new InvalidOperationException("a faulty panel"));
        file.LoadFile((fault, text) => answers.Add(fault + text));
        KvPackSystem.ResourceManager.Instance.StartRoutine(Wait());
        WaitUntil(() => answers.Contains("end"));
        World.Step();
        // Sorted, because the order in which the two are answered does not matter.
        Assert.Equal([Content, "end"], answers.Order());
        Assert.Contains("a faulty panel", Assert.Single(Logged, IsError).Text);

        System.Collections.IEnumerator Wait()
        {
            yield return file;
            answers.Add("end");
        }
        static bool IsError(LogEntry entry) => entry.Level == LogLevel.Error;
    }
}
