using Lockstep.Math;

/// <summary>What effects and scripts add to a character's values.</summary>
public class CharacterEnhancement
{
    /// <summary>A part of the speed: 0.5 is half as fast again.</summary>
    public LFloat moveSpeedEnh;
}
