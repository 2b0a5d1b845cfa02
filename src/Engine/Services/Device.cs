using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Engine;

/// <summary>Facts about the machine that the game runs on.</summary>
public sealed class Device
{
    private const string IdKey = "DeviceId";

    public Device(Preferences preferences)
    {
        if (!preferences.Has(IdKey)) // Another window may be choosing one as well.
            preferences.Change(IdKey, static known => known != "" ? known : Guid.NewGuid().ToString("N"));
        Id = preferences.GetText(IdKey);
    }

    /// <summary>A random id from the first run, stored in the preferences. It says nothing about the machine.</summary>
    public string Id { get; }

    /// <summary>The manufacturer's name for the model. Set it to simulate another device.</summary>
    public string Model { get; set; } = FindModel() ?? "PC";

    /// <summary>The number of processor cores. Set it to simulate another machine.</summary>
    public int Cores { get; set; } = Environment.ProcessorCount;

    /// <summary>The free bytes on the disk of a folder. Set it to simulate another disk.</summary>
    public Func<string, long> FreeSpace { get; set; } =
        static folder => new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;

    /// <summary>
    /// The code of the player's language, such as "de"; "en" if the system doesn't tell. Set it to simulate another
    /// one.
    /// </summary>
    public string Language { get; set; } = LanguageOf(SystemLocale());

    /// <summary>Takes the language from a locale such as "de_DE.UTF-8" or "de-DE".</summary>
    public static string LanguageOf(string? locale)
    {
        string language = new([.. (locale ?? "").TakeWhile(char.IsAsciiLetter)]);
        return language.Length is 2 or 3 ? language.ToLowerInvariant() : "en";
    }

    private static string? FindModel()
    {
        const string LinuxFile = "/sys/devices/virtual/dmi/id/product_name";
        if (OperatingSystem.IsWindows())
        {
            const string Key = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS";
            return Registry.GetValue(Key, "SystemProductName", null) as string;
        }
        return SystemFile.Read(LinuxFile) is { Length: > 0 } model ? model.Trim() : null;
    }

    // The process runs with the invariant culture, so .NET can't tell the system's locale.
    private static unsafe string? SystemLocale()
    {
        if (OperatingSystem.IsWindows())
        {
            const int Longest = 85;
            char* name = stackalloc char[Longest];
            return GetUserDefaultLocaleName(name, Longest) > 0 ? new string(name) : null;
        }
        string[] variables = ["LC_ALL", "LC_MESSAGES", "LANG"];
        return variables
            .Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value));
    }

    [DllImport("kernel32.dll")]
    private static extern unsafe int GetUserDefaultLocaleName(char* name, int length);
}
