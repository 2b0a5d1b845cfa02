using Engine;
using Lua;

/// <summary>A puppet that a character wants to summon; the server's answer adds the number that it gets.</summary>
public class PuppetRequestData
{
    public int puppetRequestID;
    public int ownerNetworkID;
    public int puppetID;

    /// <summary>The id of the character that it should attack; 0 for none.</summary>
    public int targetNetworkID;
    public int ownerBuffLevel;
    public bool dieWithOwner;

    /// <summary>The puppet moves without gravity.</summary>
    public bool isGhost;

    /// <summary>The owner's state that its hits count for.</summary>
    public string attackDetailState = "";
    public Vector3 pos;

    /// <summary>Where the puppet looks; zero for the template's own direction.</summary>
    public Vector3 dir;
    public int puppetNetworkID;

    public JsonObject ToJson() =>
        new()
        {
            ["puppetRequestID"] = puppetRequestID,
            ["ownerNetworkID"] = ownerNetworkID,
            ["puppetID"] = puppetID,
            ["targetNetworkID"] = targetNetworkID,
            ["ownerBuffLevel"] = ownerBuffLevel,
            ["dieWithOwner"] = dieWithOwner ? 1 : 0,
            ["isGhost"] = isGhost ? 1 : 0,
            ["attackDetailState"] = attackDetailState,
            ["posX"] = pos.x,
            ["posY"] = pos.y,
            ["posZ"] = pos.z,
            ["dirX"] = dir.x,
            ["dirY"] = dir.y,
            ["dirZ"] = dir.z,
        };

    public void From(TableHandle lt)
    {
        puppetRequestID = lt.GetInt("puppetRequestID");
        ownerNetworkID = lt.GetInt("ownerNetworkID");
        puppetID = lt.GetInt("puppetID");
        targetNetworkID = lt.GetInt("targetNetworkID");
        ownerBuffLevel = lt.GetInt("ownerBuffLevel");
        dieWithOwner = lt.GetInt("dieWithOwner") != 0;
        isGhost = lt.GetInt("isGhost") != 0;
        attackDetailState = lt.GetString("attackDetailState");
        pos = new(lt.GetFloat("posX"), lt.GetFloat("posY"), lt.GetFloat("posZ"));
        dir = new(lt.GetFloat("dirX"), lt.GetFloat("dirY"), lt.GetFloat("dirZ"));
        puppetNetworkID = lt.GetInt("puppetNetworkID");
    }
}
