using Engine;

/// <summary>Reminds the player of the game at times that the scripts choose.</summary>
public class PushNotificationManager : Component { }
