using Engine;

/// <summary>Marks something that sounds like a button when it is clicked.</summary>
public class ButtonSound : Component;
