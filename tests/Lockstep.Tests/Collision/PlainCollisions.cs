/*
 * Finds contacts by testing moved bodies against the whole list and reports them as Enter, Stay or
 * Exit through Told. Bodies come in through Add, which gives them ids, and a contact is stored as
 * a pair of ids packed into a long. Step first updates the bodies, then checks the moved ones,
 * then settles the contacts left over from the step before. Handlers may add, remove or destroy
 * bodies while Step runs, so lists are walked by index and presence is tested again for each pair.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A simple reference implementation of the collision step, which tests every pair.</summary>
public class PlainCollisions
{
    private readonly List<KvColliderProxy> bodies = [];
    private readonly Dictionary<KvColliderProxy, int> ids = [];
    private List<long> current = [];
    private List<long> previous = [];
    private int nextId;

    public Action<KvColliderProxy, KvColliderProxy, ECollisionEvent> Told { get; init; } = delegate { };

    public void Add(KvColliderProxy body)
    {
        body.DoInit();
        if (bodies.Contains(body))
            return;
        // A body that returns after removal gets a new id, so its old contacts no longer resolve
        // and end without an Exit. Remove keeps the old entry, because Check may still look up a
        // removed body that is in the moved list.
        ids[body] = nextId++;
        bodies.Add(body);
    }

    public void Remove(KvColliderProxy body) => bodies.Remove(body);

    public void Step()
    {
        var moved = new List<KvColliderProxy>();
        for (int i = 0; i < bodies.Count; i++)
        {
            KvColliderProxy body = bodies[i];
            if (body.IsStatic)
                continue;
            body.DoUpdate(0);
            if (body.IsMoved && IsPresent(body))
                moved.Add(body);
        }

        (previous, current) = (current, []);
        for (int i = 0; i < moved.Count; i++)
        {
            // Cleared before the checks, so that a flag set again by a handler lasts until the
            // next step.
            moved[i].IsMoved = false;
            for (int j = 0; j < bodies.Count; j++)
            {
                if (IsPresent(moved[i]) && IsPresent(bodies[j]))
                    Check(moved[i], bodies[j]);
            }
        }

        // What remains are contacts that no check confirmed: the bodies parted, or the one that
        // led the pair did not move.
        foreach (long pair in current)
            previous.Remove(pair);
        for (int i = 0; i < previous.Count; i++)
        {
            KvColliderProxy? a = Find((int)(previous[i] >> 32));
            KvColliderProxy? b = Find((int)previous[i]);
            if (a == null || b == null)
                continue;
            bool stays = KvColliderProxy.TestShapeWithShapeEx(a, b);
            if (stays)
                current.Add(previous[i]);
            Tell(a, b, stays ? ECollisionEvent.Stay : ECollisionEvent.Exit);
        }
    }

    private void Check(KvColliderProxy a, KvColliderProxy b)
    {
        // The moved body's id fills the upper half, so (a, b) and (b, a) are separate contacts.
        // Ids 1 and 2 give 4294967298. The uint cast keeps the lower half from spilling into the
        // upper one.
        long pair = (long)ids[a] << 32 | (uint)ids[b];
        if (ids[a] == ids[b] || !Utils.TestSphereSphere(a.BoundSphere, b.BoundSphere) || current.Contains(pair))
            return;
        if (!KvColliderProxy.TestShapeWithShapeEx(a, b))
            return;
        current.Add(pair);
        Tell(a, b, previous.Contains(pair) ? ECollisionEvent.Stay : ECollisionEvent.Enter);
    }

    private void Tell(KvColliderProxy a, KvColliderProxy b, ECollisionEvent type)
    {
        if (!a.IsStatic)
            Told(a, b, type);
        if (!b.IsStatic)
            Told(b, a, type);
    }

    private KvColliderProxy? Find(int id) => bodies.Find(body => ids[body] == id && !body.IsDestroyed);

    private static bool IsPresent(KvColliderProxy body) =>
        !body.IsDestroyed && body.Enabled && body.SceneObject.ActiveInHierarchy;
}
