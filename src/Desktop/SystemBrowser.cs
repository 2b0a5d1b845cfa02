using System.ComponentModel;
using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>Opens web pages in the player's default browser.</summary>
internal sealed class SystemBrowser : WebPages
{
    /// <summary>Whoever runs longer than this is a browser, and no program that has looked for one in vain.</summary>
    private static readonly TimeSpan longestSearch = TimeSpan.FromSeconds(5);

    protected override bool Open(Uri page, Action? failed)
    {
        try
        {
            Process? opener = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            // Windows starts the browser itself, whose exit codes have meanings of their own.
            if (opener != null && !OperatingSystem.IsWindows())
                _ = Watch(opener, page, failed);
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or FileNotFoundException)
        {
            Complain(page, exception.Message);
            return false;
        }
    }

    /// <summary>Goes on in later frames, so that the picture never waits for the search.</summary>
    private static async Task Watch(Process opener, Uri page, Action? failed)
    {
        await Task.Yield(); // Never reports a failure before Open has returned.
        await Task.WhenAny(opener.WaitForExitAsync(), Task.Delay(longestSearch));
        if (!opener.HasExited || opener.ExitCode == 0)
            return;
        Complain(page, $"exit code {opener.ExitCode}");
        failed?.Invoke();
    }

    private static void Complain(Uri page, string reason) =>
        Log.Warning($"There is no browser to show {page.Host}: {reason}");
}
