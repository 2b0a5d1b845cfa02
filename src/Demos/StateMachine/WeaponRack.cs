using Engine;

/// <summary>The weapons of a figure. Each has an AI template with its own moves.</summary>
public class WeaponRack : Component
{
    [Data]
    public class Weapon
    {
        public string name = "";

        /// <summary>The AI template with the weapon's moves.</summary>
        public SceneObject? moves;

        /// <summary>The models that are visible while the figure holds the weapon.</summary>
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
