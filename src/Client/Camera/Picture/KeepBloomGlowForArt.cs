using Engine;

/// <summary>Marks cameras whose glow belongs to the art, for those who build scenes.</summary>
public class KeepBloomGlowForArt : Component;
