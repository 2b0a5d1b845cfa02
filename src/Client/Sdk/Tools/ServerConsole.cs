using Engine;

/// <summary>The console of a server. The client has none, so these functions do nothing.</summary>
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
