using Korvane;

public partial class CharacterAttackBox
{
    /// <summary>Somebody who was touched and is hit in one of the next steps.</summary>
    public class AttackRequest : IPooledObject
    {
        public FightableCharacter? attacker;
        public FightableCharacter? defender;
        public CharacterAttackController? controller;

        /// <summary>Whether the hit still counts: only foes are hit, and only those whom attacks notice.</summary>
        public bool IsValid() =>
            attacker != null
            && defender != null
            && controller != null
            && !defender.ContainsStatus(CharacterStatusMask.IgnoreAttackDetection)
            && FactionManager.Instance.IsAgainstFaction(attacker, defender);

        void IPooledObject.OnEnterPool() => (attacker, defender, controller) = (null, null, null);
    }
}
