/*
 * Writes the collision state as text: the bodies with their places, those that moved, then the
 * current and previous contacts, in the order of their lists. DumpBuffer is the entry, and the
 * private Dump overloads write single bodies, transforms and contacts. Call it between steps,
 * because it clears the list of moved bodies that DoUpdate loops over.
 */
using System.Text;
using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Writes the object's owner into dumps, such as an attack's fighter.</summary>
public interface IDumpsOwner
{
    void DumpOwner(StringBuilder sb);
}

// The state as text. Two clients' dumps are compared to find where they differ.
public partial class KvCollisionSystem
{
    /// <summary>Writes all bodies and contacts, and clears the list of bodies that moved in the last step.</summary>
    public virtual void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"kvProxyList: maxID:{maxID} ");
        for (int i = 0; i < kvProxyList.Count; i++)
            Dump(sb, i, kvProxyList[i]);
        sb.AppendLine().Append("checkMove: ");
        foreach (KvColliderProxy collider in moveList)
            sb.Append($"[{collider.ID}:{collider.SceneObject.Name}] ");
        // The next step clears the list itself before filling it, so its contacts don't depend on
        // this. A second dump before that step shows no moved bodies.
        moveList.Clear();
        sb.AppendLine().Append("curPairs: ");
        for (int i = 0; i < _curPairs.Count; i++)
            Dump(sb, _curPairs[i]);
        sb.AppendLine().Append("prePairs: ");
        // After a step these are the contacts that the search from moved bodies didn't find again,
        // whether they then stayed or ended.
        for (int i = 0; i < _prePairs.Count; i++)
            sb.Append($"{_prePairs[i].Key} ");
    }

    private static void Dump(StringBuilder sb, int index, KvColliderProxy collider)
    {
        collider.GetComponent<IDumpsOwner>()?.DumpOwner(sb);
        sb.Append($"{index}:{collider.ID}:{collider.SceneObject.Name}] ");
        KvTransform place = collider.KvTransform;
        Dump(sb, place);
        if (!place.KvParent.IsAlive())
            return;
        sb.Append($"parent:{place.KvParent.SceneObject.Name} ");
        Dump(sb, place.KvParent);
    }

    private static void Dump(StringBuilder sb, KvTransform place)
    {
        LVector3 position = place.position;
        LVector3 local = place.localPosition;
        LQuaternion turn = place.rotation;
        LQuaternion own = place._localRotation;
        sb.Append($"[x:{position.x} lx:{local._x} z:{position.z} lz:{local._z}] ");
        // The raw numbers show even the smallest difference in rotation.
        sb.Append($"[rx:{turn.x._val} lrx:{own.x._val} ry:{turn.y._val} lry:{own.y._val} ");
        sb.Append($"rz:{turn.z._val} lrz:{own.z._val}] ");
    }

    private void Dump(StringBuilder sb, Contact contact)
    {
        sb.Append($"{contact.Key} ");
        // A body removed since then is no longer found by its number, so only the key is written.
        if (GetCollider(contact.A).OrNone() is { } a && GetCollider(contact.B).OrNone() is { } b)
            sb.Append($"aID:{a.ID} aname:{a.SceneObject.Name} bID:{b.ID} bname:{b.SceneObject.Name} ");
    }
}
