namespace Engine;

/// <summary>Opens web pages in a browser. This base class opens none; the program overrides it.</summary>
public class WebPages
{
    /// <summary>
    /// Opens a page; false if it wasn't opened. Addresses come from scripts and servers, so only web addresses are
    /// accepted: any other could start a program or open a file.
    /// </summary>
    /// <param name="failed">Called on the main thread if it turns out later that nothing could open the page.</param>
    public bool Show(string? address, Action? failed = null) => Read(address) is { } page && Open(page, failed);

    /// <summary>Whether a text is the address of a web page.</summary>
    public static bool IsPage(string? address) => Read(address) != null;

    protected virtual bool Open(Uri page, Action? failed) => false;

    private static Uri? Read(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? page)
        && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps)
            ? page
            : null;
}
