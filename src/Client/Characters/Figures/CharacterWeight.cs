/// <summary>How hard it is to push somebody away.</summary>
public enum CharacterWeight
{
    Imm,
    Min,
    Med,
    Max,
}
