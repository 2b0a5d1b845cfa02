public class AttackEffectGroup
{
    public AttackEffectItem[] attackEffectItems = [];
}
