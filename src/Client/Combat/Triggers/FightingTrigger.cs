using Engine;

/// <summary>
/// Holds once after a hit that the character dealt or took, or after a contact of an attack box that never hits.
/// </summary>
public class FightingTrigger : CharacterBaseTrigger
{
    public enum ListenMode
    {
        ListenAttacking,
        ListenAttacked,
        ListenAttackBoxTrigger,
    }

    private bool triggered;
    private bool isListening;

    /// <summary>The kind of the attack that touched the character last.</summary>
    private AttackType attackType;

    public ListenMode listenMode;
    public bool listenAnyAttackType;
    public AttackType listenAttackType;

    [NotData]
    public FightableCharacter? listenTarget { get; set; }

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        SetupListenTarget(machine);
        if (listenTarget.IsAlive() && !isListening)
            Listen(listenTarget);
        attackType = default;
        triggered = false;
    }

    /// <summary>Chooses the character to listen to; by default the machine's own.</summary>
    public virtual void SetupListenTarget(Vantrels machine) => listenTarget = fightableCharacter;

    public override bool Evaluate(Vantrels machine)
    {
        if (!listenTarget.IsAlive() || !triggered)
            return false;
        triggered = false;
        return listenMode switch
        {
            ListenMode.ListenAttacking => IsWanted(listenTarget.lastAttackingContext.attackType),
            ListenMode.ListenAttacked => !listenTarget.isDead && IsWanted(listenTarget.lastAttackedContext.attackType),
            _ => !listenTarget.isDead && IsWanted(attackType),
        };
    }

    protected override void OnDestroyed()
    {
        if (listenTarget == null || !isListening)
            return;
        listenTarget.onAttacking -= OnTriggered;
        listenTarget.onAttacked -= OnTriggered;
        listenTarget.onAttackBoxTriggered -= OnAttackBoxTriggered;
    }

    /// <summary>Begins to listen to the character, once for all its lives.</summary>
    private void Listen(FightableCharacter target)
    {
        isListening = true;
        if (listenMode == ListenMode.ListenAttacking)
            target.onAttacking += OnTriggered;
        else if (listenMode == ListenMode.ListenAttacked)
            target.onAttacked += OnTriggered;
        else
            target.onAttackBoxTriggered += OnAttackBoxTriggered;
    }

    private void OnTriggered(FightContext context) => triggered = true;

    private void OnAttackBoxTriggered(AttackInfo attackInfo)
    {
        triggered = true;
        attackType = attackInfo.attackType;
    }

    private bool IsWanted(AttackType type) => listenAnyAttackType || listenAttackType == type;
}
