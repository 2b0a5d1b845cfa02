using Engine;

/// <summary>Marks a collider that only serves as an obstacle.</summary>
public class BlockBox : Component;
