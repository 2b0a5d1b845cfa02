/*
 * Reads one row of the table of puppets into a record, which PuppetDataManager files under
 * puppetID. From is virtual, so a subclass can read more columns; it doesn't set puppetType, which
 * stays null unless other code assigns it.
 */
using Engine;
using Lua;

/// <summary>A puppet that a character summons; its HP and attack are shares of its owner's.</summary>
public class PuppetData : IDataRow
{
    public int puppetID { get; set; }

    [Unread]
    public string? puppetType { get; set; }
    public string prefab { get; set; } = "";
    public string name { get; set; } = "";
    public float hpOfOwner { get; set; }
    public float attackOfOwner { get; set; }

    [Unread]
    public CharacterWeight weight { get; set; }

    public virtual void From(TableHandle lt)
    {
        puppetID = lt.GetInt("puppetID");
        prefab = lt.GetString("prefab");
        name = lt.GetString("name");
        hpOfOwner = lt.GetFloat("hpOfOwner");
        attackOfOwner = lt.GetFloat("attackOfOwner");
        weight = lt.GetEnum<CharacterWeight>("weight");
    }
}
