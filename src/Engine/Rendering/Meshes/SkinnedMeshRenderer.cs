using System.Runtime.CompilerServices;
using Numerics = System.Numerics.Matrix4x4;

namespace Engine;

/// <summary>
/// Shows a mesh that bends with the figure's bones. They are found by the names in the mesh, and again when the figure
/// gets another mesh or skeleton, unless <see cref="Bones"/> were given.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    // Limbs reach out of the box around the resting pose.
    private const float Reach = 1.3f;

    [Data]
    private Transform?[]? ownBones;

    private Transform?[] found = [];
    private Mesh? boundMesh;
    private Transform? figure;
    private int knownTree;
    private int firstBone;

    /// <summary>A transform for each bone of the mesh, in its order; an absent one counts as this object's own.</summary>
    [NotData]
    public Transform?[] Bones
    {
        get => ownBones ?? FindBones();
        set => ownBones = value;
    }

    /// <summary>The box around the figure relative to this object; by default as large as the mesh asks for.</summary>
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

    /// <summary>Several numbers at a time, as drawing may. Both kinds of matrix have the same layout.</summary>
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

    /// <summary>The nearest object above with the first bone somewhere below it.</summary>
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
