using Engine;
using Lockstep.Collision;

/// <summary>The space in which an attack hits, for as long as it is open.</summary>
public class CharacterAttackBox : Component
{
    /// <summary>Somebody who was touched and is hit in one of the next steps.</summary>
    public class AttackRequest : Korvane.IPooledObject
    {
        public FightableCharacter? attacker;
        public FightableCharacter? defender;
        public CharacterAttackController? controller;

        public bool IsValid() => false;

        void Korvane.IPooledObject.OnEnterPool() => (attacker, defender, controller) = (null, null, null);
    }

    [NotData]
    public AttackInfo? attackInfo { get; set; }

    [NotData]
    public CharacterAttackController? attackController { get; set; }

    public KvColliderProxy? colliderProxy { get; private set; }

    protected override void OnCreated() => colliderProxy = GetComponent<KvColliderProxy>();
}
