using Engine;

/// <summary>Gives its object the click sound of a tab.</summary>
public class Tab : Component;
