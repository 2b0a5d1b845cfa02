using Engine;

namespace Art;

/// <summary>A joint of the skeleton. Bones carry vertices; points carry attached objects such as weapons.</summary>
public sealed record Joint(string Name, int Parent, Vector3 Rest, Quaternion Turn, bool IsPoint);

/// <summary>A part that swings after the figure: cape, hair, tail.</summary>
public sealed record Dangling(int Joint, Vector3 Reach, float Stiffness, float Damping, float Weight, float Limit);

/// <summary>
/// A skeleton in its resting pose, in which no bone is rotated. Positions are in the figure's space, not the parent's.
/// Bones whose names end in R and L form a pair.
/// </summary>
public sealed class Rig
{
    private readonly List<Joint> joints = [];
    private readonly Dictionary<string, int> byName = [];
    private readonly List<Dangling> dangling = [];

    public IReadOnlyList<Joint> Joints => joints;
    public IReadOnlyList<Dangling> DanglingJoints => dangling;

    public int this[string name] => byName.TryGetValue(name, out int index) ? index : throw new ArgumentException(name);

    public bool Has(string name) => byName.ContainsKey(name);

    public Vector3 RestOf(string name) => joints[this[name]].Rest;

    public static string? Twin(string? name) =>
        name is null ? null
        : name.EndsWith('R') ? name[..^1] + 'L'
        : name.EndsWith('L') ? name[..^1] + 'R'
        : name;

    public Rig Bone(string name, string? parent, float x, float y, float z) =>
        Add(new(name, parent is null ? -1 : this[parent], new(x, y, z), Quaternion.Identity, false));

    /// <summary>Adds a bone and its mirror image on the left; a parent without a side is used by both.</summary>
    public Rig Pair(string name, string parent, float x, float y, float z)
    {
        bool paired = !Has(parent);
        return Bone(name + 'R', paired ? parent + 'R' : parent, x, y, z)
            .Bone(name + 'L', paired ? parent + 'L' : parent, -x, y, z);
    }

    public Rig Point(string name, string? parent, float x, float y, float z, Quaternion? turn = null) =>
        Add(new(name, parent is null ? -1 : this[parent], new(x, y, z), turn ?? Quaternion.Identity, true));

    /// <summary>Lets a bone swing. Reach leads from it to its loose end; the limit is in degrees.</summary>
    public Rig Dangle(
        string name,
        Vector3 reach,
        float stiffness = 90f,
        float damping = 8f,
        float weight = 0.3f,
        float limit = 80f
    )
    {
        dangling.Add(new(this[name], reach, stiffness, damping, weight, limit));
        return this;
    }

    private Rig Add(Joint joint)
    {
        byName.Add(joint.Name, joints.Count);
        joints.Add(joint);
        return this;
    }
}
