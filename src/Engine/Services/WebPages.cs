namespace Engine;

/// <summary>Opens web pages in a browser. This base class opens none; the program overrides it.</summary>
public class WebPages
{
    /// <summary>
    /// Opens a page; false if it wasn't opened. Addresses come from scripts and servers, so only web addresses are
    /// accepted: any other could start a program or open a file.
    /// </summary>
    public bool Show(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? page)
        && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps)
        && Open(page);

    protected virtual bool Open(Uri page) => false;
}
