/*
 * Keeps one RoomPuppets per room and forwards to it both the scripts' puppet requests and the
 * searches, whose results FindPuppets passes through the caller's list.
 */
using Lua;

// Puppets, the summoned helpers of characters.
public partial class Room
{
    private readonly RoomPuppets puppets = new();

    public void OnReceivePuppetRequest(TableHandle lt) => puppets.OnReceivePuppetRequest(lt);

    public void FindPuppets(
        PuppetCheckCondition? condition,
        FightableCharacter? character,
        List<FightableCharacter> list
    ) => puppets.FindPuppets(condition, character, list);

    public bool CheckPuppets(PuppetCheckCondition? condition, FightableCharacter? character) =>
        puppets.CheckPuppets(condition, character);
}
