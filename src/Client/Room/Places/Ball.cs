using Engine;

/// <summary>Marks a ball of the scene.</summary>
public class Ball : Component;
