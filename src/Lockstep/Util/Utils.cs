using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Debug = Lockstep.Logging.Debug;

namespace Lockstep.Util;

/// <summary>Helpers of the lockstep framework: its services, checksums, other programs and geometry.</summary>
public static partial class Utils
{
    private const string Shell = "/bin/bash";

    public static void StartServices() => LTime.DoStart();

    /// <summary>Updates the framework's services. Called once a frame.</summary>
    public static void UpdateServices()
    {
        LTime.DoUpdate();
        CoroutineHelper.DoUpdate();
    }

    /// <summary>The digest of the text's UTF-16 bytes, in capitals.</summary>
    public static string GetMd5Sum(string str) => Convert.ToHexString(MD5.HashData(Encoding.Unicode.GetBytes(str)));

    /// <summary>Runs a shell script to its end and logs what it wrote.</summary>
    public static void ExecuteCmd(string shellName, string workingDir)
    {
        var start = new ProcessStartInfo(Shell, shellName)
        {
            WorkingDirectory = workingDir,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        Debug.Log($"ExeCmd {Shell} {shellName}    ##workingDir={workingDir} ");
        using Process process = Process.Start(start)!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Debug.Log(output);
    }
}
