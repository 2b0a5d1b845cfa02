using Engine;

/// <summary>Scores and achievements on the platform's own lists.</summary>
public class GameCenterManager : Component { }
