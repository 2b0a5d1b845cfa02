/// <summary>A character that only stands about and talks.</summary>
public class NPC : Character { }
