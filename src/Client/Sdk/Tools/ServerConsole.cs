using Engine;

/// <summary>The window of a server, which this client isn't: scripts may call it, and nothing happens.</summary>
public class ServerConsole : Component
{
    public static ServerConsole? inst { get; set; }

    public static void SetIshowWindow(bool flag) { }

    public static void UpdateEx() { }

    public static void Print(string message) { }

    public void Update() { }

    public void OnInputText(object? obj) { }

    public void HandleLog(string message, string stackTrace, int type) { }

    public void CloseConsoleWindow() { }
}
