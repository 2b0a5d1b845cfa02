/// <summary>Where a buff comes from.</summary>
public enum BuffType
{
    None,
    PlayerSkillBuff,
    FoodBuff,
    GuardianPetBuff,
}
