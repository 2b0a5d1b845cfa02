using Engine;
using Lockstep.Collision;

/// <summary>Breaks when a player touches or hits it. It is part of the simulation, since it may hold food.</summary>
public class Pot : Component, ISimulatedPart
{
    private Vantrels? fsm;

    [Data]
    private bool isBroken;

    /// <summary>Above 0 if the pot may hold a reward.</summary>
    public int potID;

    /// <summary>States that show different ways of breaking, of which one is chosen at random.</summary>
    public string[] breakStateNames = [];

    void ISimulatedPart.OnFixedUpdate() => fsm?.OnFixedUpdate();

    protected override void OnCreated()
    {
        fsm = GetComponent<Vantrels>();
        var body = SceneObject.GetOrAddComponent<KvColliderProxy>();
        if (body.allColliderInfos.Count == 0 && SimulatedShape.Of(GetComponent<Collider>()) is { } shape)
            body.allColliderInfos.Add(shape);
        body.IsTrigger = true;
        body.OnTriggerEvent += OnTouched;
        KvPhysicsManager.instance.AddCollider(body);
    }

    protected override void OnEnabled() => BaseRoom.current?.Parts.Add(this);

    protected override void OnDisabled() => BaseRoom.current?.Parts.Remove(this);

    private void OnTouched(KvColliderProxy other, ECollisionEvent type)
    {
        if (isBroken || FindPlayer(other) is not { } player)
            return;
        isBroken = true;
        if (potID > 0)
            RewardManager.RequestPotReward(this, player);
        if (breakStateNames.Length > 0)
            fsm?.ChangeActiveStateByName(breakStateNames[SimulationRandom.Range(0, breakStateNames.Length)], null);
    }

    /// <summary>The player whose body, attack or helper this is; null for a monster's.</summary>
    private static Player? FindPlayer(KvColliderProxy other)
    {
        FightableCharacter? actor =
            other.GetComponent<FightableCharacter>()
            ?? other.GetComponent<CharacterAttackBox>()?.attackController?.owner;
        return actor.OrNone()?.GetOwner() is Player { playerData.isMonster: false } player ? player : null;
    }
}
