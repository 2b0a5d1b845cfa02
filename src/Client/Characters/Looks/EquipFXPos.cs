/// <summary>Where the effect of a piece of equipment belongs.</summary>
public enum EquipFXPos
{
    Head,
    Body,
}
