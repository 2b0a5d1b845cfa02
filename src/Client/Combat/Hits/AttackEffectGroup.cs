/// <summary>
/// Several attack effects in one record, for tools. The game itself finds each by its number in
/// <see cref="SkillDataManager"/>.
/// </summary>
public class AttackEffectGroup
{
    public AttackEffectItem[] attackEffectItems = [];
}
