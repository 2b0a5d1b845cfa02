using Engine;
using Lockstep.Math;

/// <summary>The attack controller of a projectile. Its hits count for the character that launched it.</summary>
public class ProjectileController : CollisionAttackController
{
    /// <summary>The owner's bonuses on its attack at the time of the launch.</summary>
    private readonly CharacterEnhancement attackingEnhancement = new();

    private Remembered<FightableCharacter> aimedAt;

    public Projectile? projectile { get; private set; }

    public FightableCharacter? target
    {
        get => aimedAt.OrNone();
        private set => aimedAt = value;
    }

    /// <summary>Where the target was at the launch; <see cref="Targeting.Nowhere"/> without any.</summary>
    public LVector3 targetInitPos { get; private set; }

    /// <summary>The state that launched it: its hits count for that.</summary>
    public string characterStateName { get; private set; } = "";
    public int characterWeaponSlot { get; private set; }

    /// <summary>The template that it was made from.</summary>
    public SceneObject? initObject { get; private set; }

    /// <summary>Sets the owner and the target of a new projectile, before its machine starts.</summary>
    public void Setup(
        FightableCharacter owner,
        FightableCharacter? target,
        LVector3 targetInitPos,
        string characterStateName,
        int weaponSlot,
        SceneObject initObject
    )
    {
        this.target = target;
        this.owner = owner;
        this.targetInitPos = targetInitPos;
        this.characterStateName = characterStateName;
        characterWeaponSlot = weaponSlot;
        projectile = GetComponent<Projectile>();
        if (projectile == null)
        {
            Log.Warning($"{SceneObject.Name} projectile need Projectile Component");
            return;
        }
        BaseRoom.current?.AddProjectileObject(projectile);
        this.initObject = initObject;
        transform3D = projectile.transform3D;
        attackingEnhancement.Reset(owner.attackingEnhancement);
        owner.AddProjectile(SceneObject);
    }

    public void ResetTarget(FightableCharacter? target) => this.target = target;

    public override HitOnInfo GetHitOnInfo() => hitOnInfo.isValid ? hitOnInfo : base.GetHitOnInfo();

    public override HitOnInfo GetHitOnInfoOnParried() =>
        hitOnInfoOnParried.isValid ? hitOnInfoOnParried : base.GetHitOnInfoOnParried();

    public override string GetCurrentCharacterStateName() => characterStateName;

    public override CharacterEnhancement GetAttackingEnhancement() => attackingEnhancement;

    public override void OnDespawned(SpawnPool? pool)
    {
        owner.OrNone()?.RemoveProjectile(SceneObject);
        base.OnDespawned(pool);
    }
}
