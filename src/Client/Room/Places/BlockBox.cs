using Engine;

/// <summary>Marks a collider that only blocks the way.</summary>
public class BlockBox : Component;
