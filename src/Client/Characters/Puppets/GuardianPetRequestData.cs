using Lua;

/// <summary>A guardian pet that a character wants to summon, and the server's answer.</summary>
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
