using Engine;

/// <summary>The base of filters that take out of a list whom somebody doesn't mean.</summary>
[Data]
public abstract class CharacterBaseFilter
{
    public bool enable;

    public abstract void DoFilter(FightableCharacter owner, List<FightableCharacter> list);
}
