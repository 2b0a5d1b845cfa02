namespace Engine;

/// <summary>Two colliders that overlap, the one with the lower number first.</summary>
internal readonly record struct Contact(Collider First, Collider Second, bool IsTrigger) : IComparable<Contact>
{
    // Kept here: a collider gets a new number when it is switched off and on again, which ends its contacts.
    private readonly (int, int, bool) key = (First.Number, Second.Number, IsTrigger);

    public static Contact Between(Collider a, Collider b) =>
        a.Number < b.Number ? new(a, b, a.IsTrigger || b.IsTrigger) : new(b, a, a.IsTrigger || b.IsTrigger);

    public bool IsOver => !First.IsAlive() || !Second.IsAlive() || !First.IsRunning || !Second.IsRunning;

    public int CompareTo(Contact other) => key.CompareTo(other.key);
}

/// <summary>Remembers who overlapped in the last step and tells the listeners what changed, in the colliders' order.</summary>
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
            if (contact.IsOver) // A listener ended it just now.
            {
                if (isNew)
                    now.RemoveAt(i--); // Nobody heard of it, so nobody needs to hear of its end.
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

    /// <summary>Makes a call on each component of an active object.</summary>
    public static void Tell(SceneObject hearer, Collider other, Action<Component, Collider> call)
    {
        for (int i = 0; i < hearer.Components.Count && hearer.ActiveInHierarchy; i++)
        {
            if (!hearer.Components[i].IsDestroyed)
                Guard.Run(hearer.Components[i], other, call);
        }
    }
}
