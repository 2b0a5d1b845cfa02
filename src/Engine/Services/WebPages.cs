namespace Engine;

/// <summary>Shows pages of the web. Without a program that can, none is shown.</summary>
public class WebPages
{
    /// <summary>
    /// False when nothing is shown. Addresses come from scripts and servers, so whatever isn't on the web is refused: it could
    /// start a program or open a file.
    /// </summary>
    public bool Show(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? page)
        && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps)
        && Open(page);

    protected virtual bool Open(Uri page) => false;
}
