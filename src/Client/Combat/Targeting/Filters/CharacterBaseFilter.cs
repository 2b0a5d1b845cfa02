using Engine;

/// <summary>
/// The base of the parts of a <see cref="CharacterFilter"/>, which remove unwanted characters from a list.
/// </summary>
[Data]
public abstract class CharacterBaseFilter
{
    public bool enable;

    public abstract void DoFilter(FightableCharacter owner, List<FightableCharacter> list);
}
