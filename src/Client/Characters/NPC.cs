/// <summary>Somebody who only stands about and talks.</summary>
public class NPC : Character { }
