using Engine;
using Lockstep.Math;

// The trajectory of a throw, and its landing point.
public partial class DrawMeshManager
{
    private const int ArcPoints = 20;
    private const float ArcWidth = 0.3f;

    private LineRenderer? line;
    private SceneObject? parabolaMesh;

    /// <summary>Draws the trajectory of a throw, for the current position of the skill's joystick.</summary>
    /// <returns>The mark at the landing point; null for a throw without range or time.</returns>
    public SceneObject? DrawParabola(MeshDrawData drawData, ParabolaInfo parabolaInfo)
    {
        ShowLine(drawData.meshParent);
        if (!parabolaInfo.IsVaild())
            return null;
        Vector3 landing = LayOut(line!.Points, drawData, parabolaInfo);
        if (parabolaMesh.IsAlive())
        {
            parabolaMesh.Transform.Position = new(landing.x, Lift, landing.z);
            return parabolaMesh;
        }
        var circle = new SectorInfo(360f, parabolaInfo.skillCircle.ToFloat(), parabolaInfo.materialName);
        parabolaMesh = DrawSectorSolid(drawData with { meshPivotPos = landing.ClearY() }, circle, isParaskill: true);
        return parabolaMesh;
    }

    private void ShowLine(Transform owner)
    {
        // The line of a pooled player loses its points with his life.
        if (!line.IsAlive() || line.SceneObject != owner.SceneObject || line.Points.Length == 0)
        {
            line = owner.SceneObject.GetOrAddComponent<LineRenderer>();
            line.Points = new Vector3[ArcPoints];
            line.StartWidth = line.EndWidth = ArcWidth;
            line.SharedMaterials = [new(line.World.Graphics.FindShader("Unlit/Color"), "AttackLine")];
        }
        line.SharedMaterials[0]!.Color = Colors.parabolaAttackLineColor;
        line.Enabled = true;
    }

    /// <summary>
    /// Uses the simulation's fixed-point numbers, so that the line matches the projectile's trajectory.
    /// </summary>
    private static Vector3 LayOut(Vector3[] points, MeshDrawData drawData, ParabolaInfo throwInfo)
    {
        Vector3 start = drawData.meshParent.Position;
        LFloat drawn = PlayerController.Instance?.curSkillJoystick?.Drawn ?? LFloat.one;
        LFloat flight = throwInfo.CalculMoveTime(drawn);
        points[0] = start;
        for (int i = 1; i < points.Length; i++)
        {
            LFloat time = (LFloat)(i / (points.Length - 1f)) * flight;
            LFloat ahead = time * throwInfo.vCos;
            LFloat up = time * throwInfo.vSin - throwInfo.gravity * (LFloat)(time.ToFloat() * time.ToFloat()) / 2;
            points[i] = Vector3.Up * up.ToFloat() + drawData.initDir * ahead.ToFloat() + start;
        }
        return points[^1];
    }
}
