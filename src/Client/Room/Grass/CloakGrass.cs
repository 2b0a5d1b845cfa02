using Engine;
using Lockstep.Collision;

/// <summary>
/// Grass that hides the players in it from players and robots outside. Monsters see into it, except those with a
/// player's body. Which players are inside is simulated; how they look depends on the player on this machine.
/// </summary>
public class CloakGrass : Component, IShaderChanger
{
    private static readonly string[] checkLayers =
    [
        GameLayer.Name.Player,
        GameLayer.Name.Monster,
        GameLayer.Name.CloakGrass,
        GameLayer.Name.SelfPlayer,
        GameLayer.Name.Float,
    ];

    private CloakOperator? occOp;

    /// <summary>
    /// The grass's shader while a friend of the player on this machine is in it; null for the default one.
    /// </summary>
    public Shader? shader;

    /// <summary>The players in the grass, by their ids.</summary>
    public Dictionary<int, Player> enterPlayers { get; } = [];

    private static GameGlobalSettings.CloakLogicSetting Options =>
        GameGlobalSettings.Instance?.cloakLogicSetting ?? new();

    private Shader? ThinShader => shader ??= World.Assets.Find<Shader>(Options.shader);

    /// <summary>Its own, and those of all who may hide in it.</summary>
    public IEnumerable<(Renderer, Shader?)> FindLaterShaders() =>
        [
            .. RenderersOf(this).Select(renderer => (renderer, ThinShader)),
            .. World
                .FindAll<Player>(includeInactive: true)
                .SelectMany(RenderersOf)
                .Select(renderer => (renderer, World.Assets.Find<Shader>(Options.characterShader))),
        ];

    public bool IsPlayerInThere(int playerID) => enterPlayers.ContainsKey(playerID);

    public void AddPlayerToGrass(Player player)
    {
        if (!enterPlayers.TryAdd(player.playerID, player))
            return;
        player.OnEnterGrass(this);
        if (!IsFriend(player))
            return;
        SetGrassClockStatus(true);
        foreach (Player other in enterPlayers.Values)
        {
            if (!IsFriend(other))
                other.OnCloakBeFound();
        }
    }

    public void RemovePlayerFromGrass(Player player)
    {
        if (!enterPlayers.Remove(player.playerID))
            return;
        player.OnPlayExitGrass(this);
        if (!IsFriend(player))
            return;
        bool isWatched = false;
        foreach (Player other in enterPlayers.Values)
        {
            if (IsFriend(other))
                isWatched = true;
            else
                other.OnReCloak();
        }
        if (!isWatched)
            SetGrassClockStatus(false);
    }

    /// <summary>Makes the grass transparent for the player on this machine, or undoes that.</summary>
    public void SetGrassClockStatus(bool isDoClock)
    {
        occOp?.Release();
        occOp = null;
        if (!isDoClock)
            return;
        occOp = SceneObject
            .GetOrAddComponent<RendererHolder>()
            .BuildOperator<CloakOperator>(
                (GameGlobalSettings.Instance?.rendererOperatorPriority ?? new()).cloakOperator,
                [ThinShader, Options.grassCloakAlpha]
            );
    }

    protected override void OnCreated()
    {
        SceneObject.Layer = GameLayer.ID.CloakGrass;
        SceneObject.Tag = GameTag.CloakGrass;
        if (GetComponent<KvColliderProxy>() is { } body)
            body.OnTriggerEvent += OnTouched;
    }

    protected override void OnStart() => RoomStatic.AddGrass(this);

    /// <summary>Nobody leaves a patch that is switched off or destroyed, so it lets all go.</summary>
    protected override void OnDisabled()
    {
        foreach (Player player in enterPlayers.Values.ToArray())
            RemovePlayerFromGrass(player);
    }

    private void OnTouched(KvColliderProxy other, ECollisionEvent type)
    {
        if (!IsRunning || !checkLayers.Contains(Layers.NameOf(other.SceneObject.Layer)))
            return;
        if (other.SceneObject.GetComponentInParent<Player>() is not { } player)
            return;
        // Who stood there when the patch was switched on again doesn't enter, but only stays.
        if (type == ECollisionEvent.Exit)
            RemovePlayerFromGrass(player);
        else
            AddPlayerToGrass(player);
    }

    private static Renderer[] RenderersOf(Component component) =>
        component.SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true);

    private static bool IsFriend(Player player) => FactionManager.Instance.IsSelfTeamFriend(player);
}
