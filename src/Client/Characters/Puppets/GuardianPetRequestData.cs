using Lua;

/// <summary>
/// A request for a guardian pet, with the server's answer, for other rooms. In the game itself only a
/// <see cref="Puppet"/> can be summoned.
/// </summary>
public class GuardianPetRequestData
{
    public int guardianPetRequestID;
    public int ownerNetworkID;
    public int guardianPetID;
    public int guardianPetNetworkID;

    public JsonObject ToJson() =>
        new()
        {
            ["guardianPetRequestID"] = guardianPetRequestID,
            ["ownerNetworkID"] = ownerNetworkID,
            ["guardianPetID"] = guardianPetID,
        };

    public void From(TableHandle lt)
    {
        guardianPetRequestID = lt.GetInt("guardianPetRequestID");
        ownerNetworkID = lt.GetInt("ownerNetworkID");
        guardianPetID = lt.GetInt("guardianPetID");
        guardianPetNetworkID = lt.GetInt("guardianPetNetworkID");
    }
}
