using System.ComponentModel;
using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>Opens web pages in the player's default browser.</summary>
internal sealed class SystemBrowser : WebPages
{
    protected override bool Open(Uri page)
    {
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or FileNotFoundException)
        {
            Log.Warning($"There is no browser to show {page.Host}: {exception.Message}");
            return false;
        }
    }
}
