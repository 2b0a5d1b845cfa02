namespace Lockstep.Collision;

/// <summary>A body's number and that of another which it touches; (A, B) isn't (B, A).</summary>
internal readonly record struct Contact(int A, int B)
{
    /// <summary>Both numbers in one, as dumps show it.</summary>
    public long Key => (long)A << 32 | (uint)B;
}

/// <summary>Contacts in the order in which they were found, with a fast lookup.</summary>
internal sealed class ContactList
{
    private readonly List<Contact> ordered = [];
    private readonly HashSet<long> keys = [];

    public int Count => ordered.Count;

    public Contact this[int index] => ordered[index];

    public bool Contains(Contact contact) => keys.Contains(contact.Key);

    public void Add(Contact contact)
    {
        keys.Add(contact.Key);
        ordered.Add(contact);
    }

    public void Clear()
    {
        keys.Clear();
        ordered.Clear();
    }

    /// <summary>Removes the contacts that are also in another list, and keeps the order of the rest.</summary>
    public void Remove(ContactList others)
    {
        int kept = 0;
        for (int i = 0; i < ordered.Count; i++)
        {
            Contact contact = ordered[i];
            if (others.Contains(contact))
                keys.Remove(contact.Key);
            else
                ordered[kept++] = contact;
        }
        ordered.RemoveRange(kept, ordered.Count - kept);
    }
}
