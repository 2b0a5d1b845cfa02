using Engine;

/// <summary>The scripts' framework asks whether there is one.</summary>
public class ObjectPoolManager : Component { }
