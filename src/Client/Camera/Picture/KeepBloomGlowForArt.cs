using Engine;

/// <summary>A marker for scene authors: the camera's glow is part of the art.</summary>
public class KeepBloomGlowForArt : Component;
