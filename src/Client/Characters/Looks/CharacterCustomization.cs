using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>
/// Loads and attaches a player's clothes, weapons and weapon AIs. Only the latest request for each part counts, and a
/// set-up completes once, when everything is loaded.
/// </summary>
public partial class CharacterCustomization : Component, ISpawnListener
{
    private readonly EquipmentEffects effects;
    private readonly WeaponAILoader weaponAIs;

    /// <summary>The names of parts that the set-up waits for.</summary>
    private List<string?> resLoading = [];

    // The nodes for the parts. Head and body replace the mesh of the first skinned renderer below their node.
    public SceneObject? headNode;
    public SceneObject? bodyNode;
    public Transform? faceRoot;
    public Transform? mainWeaponRoot;
    public Transform? secondaryWeaponRoot;

    public CustomizationData data = new();

    /// <summary>Called once, when the set-up is complete or the character's life has ended.</summary>
    public Action? onSetupCompleted;

    public CharacterCustomization()
    {
        effects = new(this);
        weaponAIs = new(this);
    }

    /// <summary>Whether a set-up is still loading.</summary>
    public bool isBuilding { get; private set; }

    /// <summary>The weapon that the character strikes with.</summary>
    public Weapon? attackingWeapon { get; private set; }

    /// <summary>Merges the AIs of the weapons; null for a character that moves the same with all of them.</summary>
    internal VantrelManager? aiMgr { get; private set; }

    internal Player? player { get; private set; }

    /// <summary>Starts a new set-up. Outside battles only the first weapon is loaded.</summary>
    /// <returns>The resources that have to be loaded.</returns>
    public Resource[] Setup(CustomizationConfig config)
    {
        // A new list, so that parts of an earlier set-up that are still loading don't count for this one.
        List<string?> loading = resLoading = [];
        var resources = new List<Resource>();
        weaponAIs.Cancel();
        Begin(config.head, ChangeHead);
        Begin(config.body, ChangeBody);
        Begin(config.face, ChangeFace);
        int slots = RoomStatic.IsInBattleRoom() ? config.weapons.Length : Math.Min(config.weapons.Length, 1);
        for (int i = 0; i < slots; i++)
        {
            int slot = i;
            Begin(config.weapons[i], (name, done) => ChangeWeapon(name, slot, done));
        }
        isBuilding = true;
        return [.. resources];

        void Begin(string? name, Func<string?, Action, Resource?> change)
        {
            loading.Add(name);
            if (change(name, () => loading.Remove(name)) is { } resource)
                resources.Add(resource);
        }
    }

    /// <summary>Continues the set-up in a simulated step: once all parts are loaded, it loads the AIs.</summary>
    public void DoUpdate()
    {
        if (isBuilding && resLoading.Count == 0 && !weaponAIs.isLoading)
            weaponAIs.LoadCharacterAIs();
    }

    /// <summary>Shows or hides what is in the first slot.</summary>
    public void EnableMainWeapon(bool enabled) => Show(data.weapons[0], enabled);

    /// <summary>Shows the weapon of one slot and hides the others.</summary>
    public void EnableSkillWeapon(int slot)
    {
        for (int i = 0; i < data.weapons.Length; i++)
            Show(data.weapons[i], i == slot);
        attackingWeapon = data.weapons.ElementAtOrDefault(slot)?.main.OrNone()?.GetComponent<Weapon>();
    }

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>Removes face and weapons before the next life.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool)
    {
        data.face.resObj.OrNone()?.Destroy();
        Array.ForEach(data.weapons, PutAway);
        effects.StopAll();
        weaponAIs.Forget();
        data.ForgetNames();
        resLoading = [];
        isBuilding = false;
        attackingWeapon = null;
        TellCompleted();
    }

    /// <summary>Keeps the templates of its parts loaded for a while, so that the player can return without loading.</summary>
    internal void KeepTemplates(int playerID) => PlayerResourceCache.RegisterCache(playerID, data);

    internal void FinishSetup()
    {
        isBuilding = false;
        EnableSkillWeapon(0);
        if (player != null)
            player.OnBuildCompleted(TellCompleted);
        else
            TellCompleted();
    }

    protected override void OnCreated()
    {
        aiMgr = GetComponent<VantrelManager>();
        player = GetComponent<Player>();
    }

    /// <summary>
    /// Continues the set-up where no simulated step does it: in the lobby, on panels and before a battle begins.
    /// </summary>
    protected override void OnFrame()
    {
        if (!isBuilding && !weaponAIs.isLoading || TakesSteps())
            return;
        aiMgr?.DoUpdate();
        DoUpdate();
    }

    private bool TakesSteps() =>
        player != null
        && LockstepManager.Instance is { isStarted: true }
        && BaseRoom.current?.Roster.Contains(player) == true;

    /// <summary>Clears the callback before it runs, since it may start the next set-up.</summary>
    private void TellCompleted()
    {
        Action? completed = onSetupCompleted;
        onSetupCompleted = null;
        Guard.Tell(completed);
    }

    private static void Show(WeaponInfo weapon, bool isShown)
    {
        weapon.main.OrNone()?.SetActive(isShown);
        weapon.secondary.OrNone()?.SetActive(isShown);
    }
}
