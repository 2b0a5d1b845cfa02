using Engine;

/// <summary>Brings the characters that follow another one.</summary>
public class SubordinateLoader : Component { }
