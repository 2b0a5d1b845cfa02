namespace Engine;

/// <summary>Two colliders that overlap, the one with the lower number first.</summary>
internal readonly record struct Contact(Collider First, Collider Second, bool IsTrigger) : IComparable<Contact>
{
    // Copied, since a collider gets a new number when it is enabled again; the old contact must then end.
    private readonly (int, int, bool) key = (First.Number, Second.Number, IsTrigger);

    public static Contact Between(Collider a, Collider b) =>
        a.Number < b.Number ? new(a, b, a.IsTrigger || b.IsTrigger) : new(b, a, a.IsTrigger || b.IsTrigger);

    public bool IsOver => !First.IsAlive() || !Second.IsAlive() || !First.IsRunning || !Second.IsRunning;

    public int CompareTo(Contact other) => key.CompareTo(other.key);
}

/// <summary>Compares the overlaps with the last step's, and notifies listeners in the colliders' order.</summary>
internal sealed class Contacts
{
    private static readonly Action<Component, Collider> Enter = (hearer, other) =>
        (hearer as ITriggerListener)?.OnTriggerEnter(other);

    private static readonly Action<Component, Collider> Stay = (hearer, other) =>
        (hearer as ITriggerListener)?.OnTriggerStay(other);

    private static readonly Action<Component, Collider> Exit = (hearer, other) =>
        (hearer as ITriggerListener)?.OnTriggerExit(other);

    private static readonly Action<Component, Collider> Collide = (hearer, other) =>
        (hearer as ICollisionListener)?.OnCollisionEnter(other);

    private List<Contact> before = [];
    private List<Contact> now = [];

    public void Add(Contact contact) => now.Add(contact);

    public void TellChanges()
    {
        now.Sort();
        TellExits();
        TellOthers();
        (before, now) = (now, before);
        now.Clear();
    }

    private void TellExits()
    {
        foreach (Contact contact in before)
        {
            if (contact.IsTrigger && now.BinarySearch(contact) < 0)
                Tell(contact, Exit);
        }
    }

    private void TellOthers()
    {
        for (int i = 0; i < now.Count; i++)
        {
            Contact contact = now[i];
            bool isNew = before.BinarySearch(contact) < 0;
            if (contact.IsOver) // A listener destroyed or disabled a collider during this step.
            {
                if (isNew)
                    now.RemoveAt(i--); // Listeners got no enter call, so they must get no exit call either.
            }
            else if (contact.IsTrigger)
            {
                Tell(contact, isNew ? Enter : Stay);
            }
            else if (isNew)
            {
                Tell(contact, Collide);
            }
        }
    }

    private static void Tell(Contact contact, Action<Component, Collider> call)
    {
        Tell(contact.First, contact.Second, call);
        Tell(contact.Second, contact.First, call);
    }

    private static void Tell(Collider hearer, Collider other, Action<Component, Collider> call)
    {
        Tell(hearer.SceneObject, other, call);
        if (hearer.Carrier != hearer.SceneObject)
            Tell(hearer.Carrier, other, call);
    }

    /// <summary>Calls each component of an object, as long as the object stays active.</summary>
    public static void Tell(SceneObject hearer, Collider other, Action<Component, Collider> call)
    {
        for (int i = 0; i < hearer.Components.Count && hearer.ActiveInHierarchy; i++)
        {
            if (!hearer.Components[i].IsDestroyed)
                Guard.Run(hearer.Components[i], other, call);
        }
    }
}
