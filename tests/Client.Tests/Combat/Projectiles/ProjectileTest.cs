using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A battle with projectiles, which have a flight state and a dead state unless the test adds others.
/// </summary>
public abstract class ProjectileTest : DuelTest
{
    protected ProjectileTest(string blow = "", string states = "")
        : base(blow, states) => new SceneObject("ProjectilePool").AddComponent<SpawnPool>();

    protected IReadOnlyList<GameplayObject> Flying => BaseRoom.current!.Projectiles.All;

    /// <param name="flight">The values of its first state.</param>
    /// <param name="type">The type of that state.</param>
    /// <param name="more">More states and triggers.</param>
    /// <param name="trigger">What ends the first state.</param>
    protected SceneObject Shell(
        string flight,
        string type = "ProjectileState",
        string components = "",
        string more = "",
        string trigger = "over",
        string name = "Shell"
    ) =>
        Template.Read(
            World,
            $$"""
            {
              "components": { "KvTransform": {}, {{components}} "Projectile": {}, "ProjectileController": {},
                "Vantrels": { "statesObject": "/States", "initialState": "/States:Fly" } },
              "children": [{ "name": "States", "components": {
                "{{type}} Fly": { "name": "Fly", "triggers": [".:{{trigger}}"], {{flight}} },
                "ProjectileDeadState Dead": { "name": "Dead" },
                {{more}}
                "StateEndTrigger over": { "transitionState": ".:Dead" }
              } }]
            }
            """,
            name
        );

    /// <summary>Launches a projectile as a skill does.</summary>
    protected static Projectile Launch(
        SceneObject template,
        FightableCharacter owner,
        FightableCharacter? target = null
    )
    {
        var order = new ProjectileOrder(
            owner,
            target,
            target?.transform3D.position ?? Targeting.Nowhere,
            owner.GetCurrentStateName()
        );
        return ProjectileLauncher.Launch(template, owner.transform3D, order)!.GetComponent<Projectile>()!;
    }

    /// <summary>Adds a permanent status effect for characters that are made afterwards.</summary>
    /// <param name="logics">The components of its logics.</param>
    protected void AddEffect(string name, string logics = "", string subLogics = "")
    {
        SceneObject effect = Template.Read(
            World,
            $$"""
            { "components": {
                "StatusEffectManager": { "statusEffects": [".:StatusEffectEx"] },
                "StatusEffectEx": { "name": "{{name}}", "lifecycle": "Forever", "subLogics": [{{subLogics}}] }
                {{logics}}
            } }
            """,
            name
        );
        StatusEffects.Instance.commonEffectPrefabs = [.. StatusEffects.Instance.commonEffectPrefabs, effect];
    }

    protected void AddWall(string layer, float z)
    {
        SceneObject wall = Template.Read(
            World,
            $$"""
            { "layer": "{{layer}}", "components": { "KvTransform": {},
              "KvColliderProxy": { "allColliderInfos": [{ "colType": "OBB", "size": [4, 4, 1] }] } } }
            """,
            "Wall"
        );
        KvPhysicsManager.instance.AddCollider(
            wall.Copy(new(0f, 0f, z), Quaternion.Identity).GetComponent<KvColliderProxy>()!
        );
    }

    /// <summary>Returns the projectile's flight state.</summary>
    protected static T FlightOf<T>(Projectile projectile)
        where T : ProjectileState => (T)projectile.fsm!.GetStateByName("Fly")!;

    /// <summary>The angle of a direction in degrees, from -180 to 180, rounded to tenths.</summary>
    protected static double AngleOf(LVector3 way) =>
        System.Math.Round(System.Math.Atan2(way.x.ToFloat(), way.z.ToFloat()) * 180 / System.Math.PI, 1);
}
