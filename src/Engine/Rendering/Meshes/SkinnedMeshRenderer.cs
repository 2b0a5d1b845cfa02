using System.Runtime.CompilerServices;
using Numerics = System.Numerics.Matrix4x4;

namespace Engine;

/// <summary>
/// Draws a mesh that is deformed by bones. Unless <see cref="Bones"/> is set, they are looked up by the names in the
/// mesh, and again when the mesh or the figure's hierarchy changes.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    // Limbs can leave the bounding box of the bind pose.
    private const float Reach = 1.3f;

    [Data]
    private Transform?[]? ownBones;

    private Transform?[] found = [];
    private Mesh? boundMesh;
    private Transform? figure;
    private int knownTree;
    private int firstBone;

    /// <summary>The transform of each bone, in the mesh's order; this object's own replaces a missing one.</summary>
    [NotData]
    public Transform?[] Bones
    {
        get => ownBones ?? FindBones();
        set => ownBones = value;
    }

    /// <summary>The bounding box relative to this object; null to derive it from the mesh.</summary>
    public Bounds? LocalBounds { get; set; }

    public override Bounds Bounds
    {
        get
        {
            Bounds box =
                LocalBounds ?? (Mesh.IsAlive() ? new(Mesh.Bounds.center, Mesh.Bounds.extents * Reach) : default);
            return box.Transform(Transform.LocalToWorld);
        }
    }

    protected internal override void Draw(DrawList list)
    {
        if (!Mesh.IsAlive())
            return;
        AddBones(list, Mesh.BindPoses);
        base.Draw(list);
    }

    protected internal override void DrawSample(DrawList list)
    {
        if (!Mesh.IsAlive())
            return;
        list.AddBones(Mesh.BindPoses.Length, out firstBone).Clear();
        base.Draw(list);
    }

    protected override void Place(ref DrawItem item, DrawList list)
    {
        item.FirstBone = firstBone;
        item.BoneCount = item.Mesh.BindPoses.Length;
    }

    private void AddBones(DrawList list, Matrix4x4[] bindPoses)
    {
        Transform?[] bones = Bones;
        Span<Matrix4x4> places = list.AddBones(bindPoses.Length, out firstBone);
        for (int i = 0; i < places.Length; i++)
        {
            if (i < bones.Length && bones[i] is { IsDestroyed: false } bone)
                Multiply(bone.LocalToWorld, bindPoses[i], out places[i]);
            else
                places[i] = Transform.LocalToWorld;
        }
    }

    /// <summary>Uses SIMD, as drawing may. Both matrix types have the same memory layout.</summary>
    private static void Multiply(in Matrix4x4 a, in Matrix4x4 b, out Matrix4x4 result)
    {
        ref readonly Numerics left = ref Unsafe.As<Matrix4x4, Numerics>(ref Unsafe.AsRef(in a));
        ref readonly Numerics right = ref Unsafe.As<Matrix4x4, Numerics>(ref Unsafe.AsRef(in b));
        result = Unsafe.BitCast<Numerics, Matrix4x4>(left * right);
    }

    private Transform?[] FindBones()
    {
        if (boundMesh == Mesh && figure.IsAlive() && figure.TreeVersion == knownTree)
            return found;
        boundMesh = Mesh;
        string[] names = Mesh.OrNone()?.BoneNames ?? [];
        figure = FindFigure(names);
        knownTree = figure.TreeVersion;
        return found = [.. names.Select(name => figure.SceneObject.FindDescendant(name)?.Transform)];
    }

    /// <summary>The nearest ancestor that has the mesh's first bone below it; the root if none has.</summary>
    private Transform FindFigure(string[] names)
    {
        for (Transform? above = Transform; above != null; above = above.Parent)
        {
            if (names.Length > 0 && above.SceneObject.FindDescendant(names[0]) != null)
                return above;
        }
        return Transform.Root;
    }
}
