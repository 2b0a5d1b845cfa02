using System.Diagnostics.CodeAnalysis;
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>A node of the BSP tree. It is split along a side of one of its triangles while it contains many.</summary>
public class BspNode
{
    private const int MinTriangles = 3;
    private const int MaxLevels = 20;

    private readonly SplitPlane splitPlane;

    /// <summary>All pieces in the region.</summary>
    public readonly List<TriRef> tris;

    /// <summary>The part on the left of the splitting line; null for a leaf.</summary>
    public readonly BspNode? leftChild;
    public readonly BspNode? rightChild;

    [MemberNotNullWhen(false, nameof(leftChild), nameof(rightChild))]
    public bool IsLeaf => leftChild == null;

    public BspNode(List<TriRef> tris, int depth = 0)
    {
        this.tris = tris;
        if (depth > MaxLevels || tris.Select(tri => tri.index).Distinct().Count() <= MinTriangles)
            return;
        if (SplitChoice.PickSplittingPlane(tris) is not { } plane)
            return;
        splitPlane = plane;
        List<TriRef> lTris = [];
        List<TriRef> rTris = [];
        foreach (TriRef tri in tris)
        {
            switch (SplitPlane.GetSplitResult(plane, tri))
            {
                case ESplitType.Left:
                    lTris.Add(tri);
                    break;
                case ESplitType.Right:
                    rTris.Add(tri);
                    break;
                default:
                    SplitTri(plane, lTris, rTris, tri);
                    break;
            }
        }
        leftChild = new(lTris, depth + 1);
        rightChild = new(rTris, depth + 1);
    }

    /// <summary>The leaf that contains a point. A point on a splitting line belongs to the left side.</summary>
    private BspNode LeafAt(LVector2 pos)
    {
        BspNode node = this;
        while (!node.IsLeaf)
            node = node.splitPlane.SideOf(pos) < 0 ? node.rightChild : node.leftChild;
        return node;
    }

    /// <summary>The number of the triangle under a point; -1 if there is none.</summary>
    public int GetTriangle(LVector2 pos)
    {
        foreach (TriRef tri in LeafAt(pos).tris)
        {
            if (tri.Contain(pos))
                return tri.index;
        }
        return -1;
    }

    /// <summary>
    /// The triangle under a point or else the nearest. It must be nearer than <paramref name="dis"/>, a squared distance.
    /// </summary>
    /// <param name="clampedPosition">Becomes the nearest point of the triangle, at height 0.</param>
    /// <returns>The number of the triangle; -1 if there is none, and then nothing else changes.</returns>
    public int GetClosetNode(LVector2 pos, ref LVector3 clampedPosition, ref LFloat dis)
    {
        int below = GetTriangle(pos);
        if (below < 0)
            return FindClosest(pos, ref clampedPosition, ref dis);
        clampedPosition = pos.ToLVector3();
        dis = LFloat.zero;
        return below;
    }

    /// <summary>
    /// The nearest piece that is nearer than <paramref name="dis"/>, a squared distance. The point's own side comes first;
    /// the other one only counts if the dividing line is nearer than what was found.
    /// </summary>
    private int FindClosest(LVector2 pos, ref LVector3 clampedPosition, ref LFloat dis)
    {
        if (IsLeaf)
            return FindClosestPiece(pos, ref clampedPosition, ref dis);
        LFloat side = splitPlane.SideOf(pos);
        (BspNode near, BspNode far) = side < 0 ? (rightChild, leftChild) : (leftChild, rightChild);
        int closest = near.FindClosest(pos, ref clampedPosition, ref dis);
        if (!IsNearer(side, dis))
            return closest;
        int beyond = far.FindClosest(pos, ref clampedPosition, ref dis);
        return beyond >= 0 ? beyond : closest;
    }

    private int FindClosestPiece(LVector2 pos, ref LVector3 clampedPosition, ref LFloat dis)
    {
        int closest = -1;
        foreach (TriRef tri in tris)
        {
            LVector2 point = tri.ClosestPointOnNode(pos);
            LFloat distance = (point - pos).sqrMagnitude;
            if (distance >= dis)
                continue;
            clampedPosition = point.ToLVector3();
            dis = distance;
            closest = tri.index;
        }
        return closest;
    }

    /// <summary>Compares the distance to the dividing line without a division, which would lose short lines.</summary>
    private bool IsNearer(LFloat side, LFloat dis) =>
        (Int128)side._val * side._val * LFloat.Precision < (Int128)dis._val * splitPlane.dir.rawSqrMagnitude;

    /// <summary>Cuts a triangle along a line. On each side are three or four corners, which make one or two new triangles.</summary>
    private static void SplitTri(SplitPlane plane, List<TriRef> lTris, List<TriRef> rTris, TriRef tri)
    {
        List<LVector2> lVerts = [];
        List<LVector2> rVerts = [];
        LVector2 last = tri.c;
        ESplitType lastSide = SplitPlane.ClassifyPointToPlane(plane, last);
        foreach (LVector2 corner in (ReadOnlySpan<LVector2>)[tri.a, tri.b, tri.c])
        {
            ESplitType side = SplitPlane.ClassifyPointToPlane(plane, corner);
            if (side != ESplitType.OnPlane)
                Enter(VertsOf(side), corner, side);
            else if (lastSide != ESplitType.OnPlane)
                Close(VertsOf(lastSide), corner);
            (last, lastSide) = (corner, side);
        }
        AddTriangles(lTris, lVerts, tri.index);
        AddTriangles(rTris, rVerts, tri.index);

        List<LVector2> VertsOf(ESplitType side) => side == ESplitType.Left ? lVerts : rVerts;

        void Enter(List<LVector2> verts, LVector2 corner, ESplitType side)
        {
            if (lastSide == ESplitType.OnPlane)
            {
                if (verts.Count == 0 || verts[^1] != last)
                    verts.Add(last);
            }
            else if (lastSide != side)
            {
                LVector2 crossing = SplitPlane.GetIntersectPoint(last, corner, plane.a, plane.b);
                lVerts.Add(crossing);
                rVerts.Add(crossing);
            }
            verts.Add(corner);
        }

        static void Close(List<LVector2> verts, LVector2 corner)
        {
            if (verts.Count != 3 || verts[0] != corner)
                verts.Add(corner);
        }
    }

    private static void AddTriangles(List<TriRef> tris, List<LVector2> verts, int index)
    {
        for (int i = 2; i < System.Math.Min(verts.Count, 4); i++)
        {
            (LVector2 a, LVector2 b, LVector2 c) = (verts[0], verts[i - 1], verts[i]);
            if (a != b && b != c && c != a)
                tris.Add(new(a, b, c, index));
        }
    }
}
