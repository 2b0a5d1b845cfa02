using Engine;

/// <summary>A marker for scene authors, without effect: the camera's glow is part of the art.</summary>
public class KeepBloomGlowForArt : Component;
