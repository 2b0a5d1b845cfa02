using Engine;

/// <summary>The weapons of a figure. Each brings an AI template, and with it other moves.</summary>
public class WeaponRack : Component
{
    [Data]
    public class Weapon
    {
        public string name = "";

        /// <summary>The template with its moves.</summary>
        public SceneObject? moves;

        /// <summary>What the figure holds.</summary>
        public SceneObject?[] models = [];
    }

    public Weapon[] weapons = [];

    private int taken = -1;

    public string CurrentName => taken < 0 ? "" : weapons[taken].name;

    public void TakeNext()
    {
        taken = (taken + 1) % weapons.Length;
        foreach (Weapon weapon in weapons)
        foreach (SceneObject? model in weapon.models)
            model?.SetActive(weapon == weapons[taken]);
        VantrelManager manager = GetComponent<VantrelManager>()!;
        manager.SetExclusiveAi(weapons[taken].moves, null, null);
        manager.GoRefresh();
    }
}
