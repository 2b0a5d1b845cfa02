using Engine;

/// <summary>Marks the panel for battles against monsters, so that scripts can find it.</summary>
public class BattlePVEUI : Component;
