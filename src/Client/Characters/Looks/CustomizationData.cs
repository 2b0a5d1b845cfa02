/// <summary>What a character wears and carries.</summary>
public class CustomizationData
{
    public ResInfo head = new();
    public ResInfo body = new();
    public ResInfo ornament = new();
    public ResInfo face = new();
    public ResInfo pet = new();
    public ResInfo guardianPet = new();
    public ResInfo guardianPetRide = new();
    public WeaponInfo[] weapons = [new()];
}
