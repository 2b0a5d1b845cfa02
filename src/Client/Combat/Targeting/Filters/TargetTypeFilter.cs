/// <summary>Keeps only the owner's friends, its opponents or the owner itself.</summary>
public class TargetTypeFilter : CharacterBaseFilter
{
    public enum TargetType
    {
        Any,
        Friend,
        Opponent,
        Self,
    }

    public TargetType targetType;

    /// <summary>
    /// Sides are compared by faction number alone, so Friend keeps the owner too, while Self goes
    /// by identity. Any removes nobody. The caller's list itself is shortened, so pass a copy to
    /// keep the candidates.
    /// </summary>
    public override void DoFilter(FightableCharacter owner, List<FightableCharacter> list) =>
        list.RemoveAll(candidate =>
            targetType switch
            {
                TargetType.Friend => candidate.faction != owner.faction,
                TargetType.Opponent => candidate.faction == owner.faction,
                TargetType.Self => candidate != owner,
                _ => false,
            }
        );
}
