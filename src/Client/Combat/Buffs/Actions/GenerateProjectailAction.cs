using Engine;
using Lockstep.Collision;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Launches projectiles, each once, at the other character of the event.</summary>
public class GenerateProjectailAction : LogicActionBase
{
    /// <summary>The projectiles of one level, in the order of the records.</summary>
    [Data]
    public class ProjectileOverrideInfo
    {
        public int level;
        public SceneObject?[] projectiles = [];
    }

    public ProjectileInfo[] projectiles = [];
    public ProjectileOverrideInfo[] projectileOverrideInfos = [];

    public override bool needTarget => false;

    /// <summary>
    /// Takes the projectiles of the effect's level. They stay for later applications at a level without its own.
    /// </summary>
    public override void Init(FightableCharacter character)
    {
        if (effectData is not { } row)
            return;
        foreach (ProjectileOverrideInfo info in projectileOverrideInfos)
        {
            if (info.level != row.level)
                continue;
            for (int i = 0; i < Math.Min(projectiles.Length, info.projectiles.Length); i++)
                projectiles[i].projectile = info.projectiles[i];
            return;
        }
    }

    public override void Execute(FightableCharacter self, FightableCharacter? target, ActionArgs args)
    {
        var order = new ProjectileOrder(self, target, GetAttackTargetInitPos(), SceneObject.Name);
        foreach (ProjectileInfo info in projectiles)
        {
            KvTransform? from = info.generateOnSelfPos ? self.transform3D : ProjectileLauncher.FindLaunchPoint(self);
            if (from != null)
                ProjectileLauncher.Launch(info, from, order);
        }
    }

    public virtual LVector3 GetAttackTargetInitPos() => Targeting.Nowhere;
}
