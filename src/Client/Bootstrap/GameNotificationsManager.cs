using Engine;

/// <summary>Shows notes on the device at their time.</summary>
public class GameNotificationsManager : Component { }
