using Engine;
using KvPackSystem;

/// <summary>Dresses a player and puts weapons into its hands.</summary>
public class CharacterCustomization : Component
{
    public SceneObject? headNode;
    public SceneObject? bodyNode;
    public Transform? faceRoot;
    public Transform? mainWeaponRoot;
    public Transform? secondaryWeaponRoot;

    /// <summary>Once, when everything is in place.</summary>
    public Action? onSetupCompleted;

    public CustomizationData data { get; } = new();

    /// <summary>Something is still on its way.</summary>
    public bool isBuilding { get; private set; }

    /// <summary>The weapon in use.</summary>
    public Weapon? attackingWeapon { get; private set; }

    /// <summary>The resources that had to be loaded.</summary>
    public Resource[] Setup(CustomizationConfig config) => [];

    /// <summary>Goes on with the set-up, in a simulated step.</summary>
    public void DoUpdate() { }

    /// <summary>Shows or hides what is in the first slot.</summary>
    public void EnableMainWeapon(bool enabled) { }

    /// <summary>Shows the weapon of one slot and hides the others.</summary>
    public void EnableSkillWeapon(int slot) { }
}
