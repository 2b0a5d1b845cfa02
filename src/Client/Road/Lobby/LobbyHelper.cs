using Engine;

/// <summary>The lobby's functions for scripts. They do nothing while there is no lobby.</summary>
public static class LobbyHelper
{
    public static void EnableContent(bool enabled) => Lobby.current?.EnableContent(enabled);

    public static void EnableGyro(bool enabled) => Lobby.current?.EnableGyro(enabled);

    public static void EnableBlur(bool enabled) => Lobby.current?.EnableBlur(enabled);

    public static void EnablePoint(string pointName) => Lobby.current?.EnablePoint(pointName);

    public static void ShowAvatar(EngineObject? avatar, string pointName) =>
        Lobby.current?.ShowAvatar(avatar.Whole(), pointName);

    public static SceneObject? GetCameraRoot() => Lobby.current?.GetCameraRoot();

    /// <summary>Plays the animation before the login; calls back at once if there is no such scene.</summary>
    public static void PlayLoginAnimation(Action? onCompleted)
    {
        if (Login.current is { } login)
            login.PlayAnimation(onCompleted);
        else
            Guard.Tell(onCompleted);
    }
}
