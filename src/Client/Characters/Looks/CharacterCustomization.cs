using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>
/// Dresses a player and puts weapons into its hands. Parts and weapon AIs arrive whenever they are loaded; only the latest
/// wish for each counts, and a set-up is over once, when everything is in place.
/// </summary>
public partial class CharacterCustomization : Component, ISpawnListener
{
    private readonly EquipmentEffects effects;
    private readonly WeaponAILoader weaponAIs;

    /// <summary>The names of parts that the set-up waits for.</summary>
    private List<string?> resLoading = [];

    // Where the parts go. The first skinned mesh below the first two takes the shape of the head and the body.
    public SceneObject? headNode;
    public SceneObject? bodyNode;
    public Transform? faceRoot;
    public Transform? mainWeaponRoot;
    public Transform? secondaryWeaponRoot;

    public CustomizationData data = new();

    /// <summary>Once, when everything is in place, or when there is nobody to dress any more.</summary>
    public Action? onSetupCompleted;

    public CharacterCustomization()
    {
        effects = new(this);
        weaponAIs = new(this);
    }

    /// <summary>Something is still on its way.</summary>
    public bool isBuilding { get; private set; }

    /// <summary>The weapon that the character strikes with.</summary>
    public Weapon? attackingWeapon { get; private set; }

    /// <summary>Merges the AIs of the weapons; null for a character that moves the same with all of them.</summary>
    internal VantrelManager? aiMgr { get; private set; }

    internal Player? player { get; private set; }

    /// <summary>Begins to dress anew. Outside battles only the first weapon counts.</summary>
    /// <returns>The resources that have to be loaded.</returns>
    public Resource[] Setup(CustomizationConfig config)
    {
        // A new list: what still arrives for an earlier set-up doesn't count for this one.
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

    /// <summary>Goes on with the set-up, in a simulated step: after the parts come the AIs.</summary>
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

    /// <summary>The next life begins without what this one wore.</summary>
    void ISpawnListener.OnDespawned(SpawnPool pool)
    {
        data.face.resObj.OrNone()?.Destroy();
        Array.ForEach(data.weapons, PutAway);
        EndLife();
    }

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

    /// <summary>In the lobby, on panels and before a battle begins nobody gives it steps.</summary>
    protected override void OnFrame()
    {
        if (!isBuilding && !weaponAIs.isLoading || TakesSteps())
            return;
        aiMgr?.DoUpdate();
        DoUpdate();
    }

    protected override void OnDestroyed()
    {
        if (player is { resourceCacheable: true })
            PlayerResourceCache.RegisterCache(player.playerID, data);
        EndLife();
    }

    private void EndLife()
    {
        effects.StopAll();
        weaponAIs.Forget();
        data.ForgetNames();
        resLoading = [];
        isBuilding = false;
        attackingWeapon = null;
        TellCompleted();
    }

    private bool TakesSteps() =>
        player != null
        && LockstepManager.Instance is { isStarted: true }
        && BaseRoom.current?.Roster.Contains(player) == true;

    /// <summary>Who hears of it may begin the next set-up.</summary>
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
