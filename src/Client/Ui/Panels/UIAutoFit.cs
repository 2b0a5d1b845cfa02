using Engine;

/// <summary>Keeps a panel's frame within what can be seen of the screen.</summary>
public class UIAutoFit : Component { }
