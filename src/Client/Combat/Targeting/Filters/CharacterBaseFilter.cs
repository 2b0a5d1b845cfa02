using Engine;

/// <summary>The base of filters that remove unwanted characters from a list.</summary>
[Data]
public abstract class CharacterBaseFilter
{
    public bool enable;

    public abstract void DoFilter(FightableCharacter owner, List<FightableCharacter> list);
}
