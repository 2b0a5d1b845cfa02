using Engine;

/// <summary>A helper that somebody summoned. It fights on its owner's side, and its hits count for the owner.</summary>
public class Puppet : FightableCharacter
{
    [NotData]
    public int puppetID { get; set; }

    [NotData]
    public FightableCharacter? owner { get; set; }

    [NotData]
    public bool dieWithOwner { get; set; }

    /// <summary>The owner's state that its hits count for; empty for none.</summary>
    [NotData]
    public string attackDetailState { get; set; } = "";

    public override int faction
    {
        get => owner.OrNone()?.faction ?? base.faction;
        set => base.faction = value;
    }

    public override int characterTeam
    {
        get => owner.OrNone()?.characterTeam ?? base.characterTeam;
        set => base.characterTeam = value;
    }

    public override int effectRepositoryFlag => base.effectRepositoryFlag | (int)StatusEffectRepositoryFlag.Puppet;
    public override bool canFallOnDead => true;

    /// <summary>The topmost one, where puppets have puppets.</summary>
    public override FightableCharacter GetOwner() => owner.OrNone()?.GetOwner() ?? base.GetOwner();

    public override int GetBuffLevelByStateName(string stateName) =>
        owner.IsAlive() && attackDetailState != ""
            ? owner.GetBuffLevelByStateName(attackDetailState)
            : base.GetBuffLevelByStateName(stateName);

    /// <summary>Binds it to its owner and brings it into the room.</summary>
    public void Setup(
        PuppetData? data,
        FightableCharacter? owner,
        bool dieWithOwner,
        string attackDetailState,
        int ownerBuffLevel
    ) { }
}
