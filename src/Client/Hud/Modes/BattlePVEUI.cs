using Engine;

/// <summary>Marks the panel of battles against monsters, for scripts that look for it.</summary>
public class BattlePVEUI : Component;
