using Engine;

/// <summary>What a character wears and carries.</summary>
[Data]
public class CustomizationData
{
    public ResInfo head = new();
    public ResInfo body = new();
    public ResInfo ornament = new();
    public ResInfo face = new();
    public ResInfo pet = new();

    [Unread]
    public ResInfo guardianPet = new();

    [Unread]
    public ResInfo guardianPetRide = new();

    /// <summary>As many as the character can have; a template may give it more.</summary>
    public WeaponInfo[] weapons = [new()];

    /// <summary>Clears the names, so that parts that are still loading are ignored.</summary>
    internal void ForgetNames()
    {
        head.resName = body.resName = face.resName = null;
        Array.ForEach(weapons, static weapon => weapon.resName = null);
    }
}
