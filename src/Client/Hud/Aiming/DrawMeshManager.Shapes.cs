/*
 * Builds flat aiming shapes, a sector or a rectangle, as vertices with matching texture
 * coordinates, and returns the object that CreateMesh makes from them.
 */
using Engine;

public partial class DrawMeshManager
{
    /// <summary>The number of vertices on the rim of a disc or sector.</summary>
    private const int RimPoints = 50;

    /// <param name="isParaskill">Whether the shape marks the landing point of a throw.</param>
    public SceneObject DrawSectorSolid(MeshDrawData drawData, SectorInfo sectorInfo, bool isParaskill = false)
    {
        List<Vector3> vertices = [Vector3.Zero];
        var uvs = new Vector2[RimPoints + 1];
        uvs[0] = new(0.5f, 0.5f);
        for (int i = 0; i < RimPoints; i++)
        {
            // Fifty points have 49 gaps, so the rim runs from minus half the angle to plus half,
            // centred on initDir. A sector of 98 degrees has steps of 2, from -49 to 49.
            float angle = sectorInfo.angle / (RimPoints - 1) * i - sectorInfo.angle / 2f;
            vertices.Add(drawData.initDir.RotateByUp(angle) * sectorInfo.radius);
            (float sin, float cos) = Mathf.SinCos(angle * MathF.PI / 180f);
            uvs[i + 1] = new((1f + sin) / 2f, (1f + cos) / 2f);
        }
        var data = new MeshData(drawData.meshParent, drawData.meshPivotPos, vertices, uvs)
        {
            isDrawParabolaCircle = isParaskill,
        };
        return CreateMesh(data, sectorInfo);
    }

    public SceneObject DrawRectangleSolid2D(MeshDrawData drawData, LineInfo info)
    {
        Transform parent = drawData.meshParent;
        // Half the width goes to each side of the pivot: width 2 gives corners 1 away. Sizes are
        // true only if initDir has length 1.
        Vector3 right = Quaternion.AngleAxis(90f, parent.Up) * drawData.initDir * (info.width / 2f);
        Vector3 ahead = drawData.initDir * info.distance;
        return CreateMesh(
            new(
                parent,
                parent.Position,
                [-right, ahead - right, ahead + right, right],
                [new(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)]
            ),
            info
        );
    }
}
