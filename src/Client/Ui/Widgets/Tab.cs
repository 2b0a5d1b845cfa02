using Engine;

/// <summary>Marks something that sounds like a tab when it is clicked.</summary>
public class Tab : Component;
