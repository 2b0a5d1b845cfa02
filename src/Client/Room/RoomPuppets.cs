using Lua;

/// <summary>Brings the puppets that the server allows, and finds them again.</summary>
public sealed class RoomPuppets
{
    public void OnReceivePuppetRequest(TableHandle lt) { }

    public void FindPuppets(
        PuppetCheckCondition? condition,
        FightableCharacter? character,
        List<FightableCharacter> list
    ) { }

    public bool CheckPuppets(PuppetCheckCondition? condition, FightableCharacter? character) => false;
}
