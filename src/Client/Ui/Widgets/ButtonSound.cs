using Engine;

/// <summary>Gives its object the click sound of a button.</summary>
public class ButtonSound : Component;
