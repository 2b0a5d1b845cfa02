/// <summary>Keeps only the characters of one side.</summary>
public class FactionFilter : CharacterBaseFilter
{
    public FactionEnum faction;

    public override void DoFilter(FightableCharacter owner, List<FightableCharacter> list) =>
        list.RemoveAll(candidate => candidate.faction != (int)faction);
}
