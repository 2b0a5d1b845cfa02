using Engine;
using Korvane;

public partial class CharacterAttackBox
{
    /// <summary>A character that the box has touched, and that is hit in one of the next steps.</summary>
    public class AttackRequest : IPooledObject
    {
        private Remembered<FightableCharacter> touched;

        public FightableCharacter? attacker;
        public CharacterAttackController? controller;

        public FightableCharacter? defender
        {
            get => touched.OrNone();
            set => touched = value;
        }

        /// <summary>Whether the defender can be hit: it must be an opponent whom attacks can detect.</summary>
        public bool IsValid() =>
            attacker != null
            && defender != null
            && controller != null
            && !defender.ContainsStatus(CharacterStatusMask.IgnoreAttackDetection)
            && FactionManager.Instance.IsAgainstFaction(attacker, defender);

        void IPooledObject.OnEnterPool() => (attacker, defender, controller) = (null, null, null);
    }
}
