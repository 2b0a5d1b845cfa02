/*
 * Compares the angles at which a batch of projectiles appears when an attack state launches it and
 * when another projectile does. Both use the same batch data, and the angles are read from where
 * the shots are after one step.
 */
using Engine;

/// <summary>Several projectiles at once.</summary>
public class BatchTests : ProjectileTest
{
    /// <summary>The tolerance in degrees, since some of the simulation's angles are half a degree off.</summary>
    private const double Coarse = 0.7;

    /// <summary>
    /// Each row holds the batch, the angles by attack and those by projectile, in launch order.
    /// Seven shots by attack stand 360 / 7 = 51 degrees apart, so the fourth further one is at 204,
    /// written as -156.
    /// </summary>
    public static TheoryData<string, double[], double[]> Fans =>
        new()
        {
            { """ "count": 4 """, [0, 90, -180, -90], [0, 90, -180, -90] },
            // An attack divides the circle into whole degrees.
            { """ "count": 7 """, [0, 51, 102, 153, -156, -105, -54], [0, 51.4, 102.9, 154.3, -154.3, -102.9, -51.4] },
            {
                """ "count": 5, "deltaAngle": 15, "directionMode": "SymmetricalAngle" """,
                [0, 15, -15, 30, -30],
                [0, 15, -15, 30, -30]
            },
            { """ "count": 2, "deltaAngle": 20, "baseRotation": [0, 90, 0] """, [90, 110], [90, 110] },
            { """ "count": 0 """, [], [] },
        };

    [Theory, MemberData(nameof(Fans))]
    public void Fans_spread_around_whoever_launches_them(string batch, double[] byAttack, double[] byProjectile)
    {
        Player archer = Add(Self);
        Begin();
        World.Assets.Add("Arrow", Shell(""" "duration": 9 """));
        // The fixed distance of 10 keeps the shots away from the archer, where their positions
        // would have no angle.
        SceneObject shell = Shell(
            $$""" "duration": 9, "batchProjectiles": [{ "projectile": "Arrow", "distanceMin": 10, "distanceMax": 10, {{batch}} }] """
        );
        var attack = (AttackStateEx)archer.GetStateByName("Skill01")!;
        attack.batchProjectiles = shell
            .GetComponentInChildren<ProjectileState>(includeInactive: true)!
            .batchProjectiles;
        archer.ChangeStateByName("Skill01");
        Step();
        Assert.Equal(byAttack, Angles(), (wanted, found) => System.Math.Abs(wanted - found) < Coarse);
        archer.ClearProjectiles();

        Launch(shell, archer);
        Step();
        // The first projectile is the shell itself, so it is skipped.
        Assert.Equal(byProjectile, Angles().Skip(1), (wanted, found) => System.Math.Abs(wanted - found) < Coarse);
    }

    private IEnumerable<double> Angles() => Flying.Select(shot => AngleOf(shot.transform3D.position));
}
