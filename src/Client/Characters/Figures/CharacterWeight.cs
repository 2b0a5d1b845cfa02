/// <summary>How hard it is to push a character away.</summary>
public enum CharacterWeight
{
    Imm,
    Min,
    Med,
    Max,
}
