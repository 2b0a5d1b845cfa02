/*
 * Steers one arrow to the hunted player and one to each friend after the frame's other updates.
 * Events maintain the targets: ON_DEVILS_CHANGED sets the hunted player, ON_BATTLE_START rebuilds
 * the friends' arrows, and ON_PLAYER_INIT swaps in the new object of a returning player. Update
 * then decides for each arrow whether it points to its player, points to the crown or is hidden.
 */
using Engine;

/// <summary>Shows arrows to friends and to the player whom all others hunt.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class ChaosFightUI : Component
{
    private readonly List<FightableCharacter> friends = [];

    // By player ID, since a player who comes back may be another object.
    private readonly Dictionary<int, (EdgeArrow Arrow, Remembered<Player> Friend)> friendArrows = [];
    private EdgeArrow? arrowToDevils;
    private int devilsID;
    private Remembered<Player> devilsPlayer;

    public static ChaosFightUI? Instance => Living<ChaosFightUI>.Instance;

    private static Player? selfPlayer => RoomStatic.GetSelfPlayer();

    public SceneObject? devilsArrow;

    /// <summary>The template of all arrows to friends.</summary>
    public SceneObject? friendArrow;

    /// <summary>The arrow points to the crown while no player is hunted.</summary>
    public bool updateCrown;

    /// <summary>
    /// The ID alone isn't enough: devilsID is 0 before the first event, and the hunted player's
    /// object may be gone.
    /// </summary>
    public bool CheckPlayerIsDevils(Player? player) =>
        player.IsAlive() && devilsPlayer.OrNone() != null && player.playerID == devilsID;

    protected override void OnCreated()
    {
        Living<ChaosFightUI>.Instance = this;
        devilsArrow?.SetActive(false);
        friendArrow?.SetActive(false);
        arrowToDevils = devilsArrow == null ? null : new(devilsArrow);
        this.Listen<string>(MessengerEvents.ON_DEVILS_CHANGED, OnDevilsChanged);
        this.Listen<Player>(MessengerEvents.ON_PLAYER_INIT, OnPlayerInitialize);
        this.Listen(MessengerEvents.ON_BATTLE_START, OnBattleStart);
    }

    protected override void OnLateFrame()
    {
        if (arrowToDevils != null)
            Update(arrowToDevils, devilsPlayer.OrNone());
        foreach ((EdgeArrow arrow, Remembered<Player> friend) in friendArrows.Values)
            Update(arrow, friend.OrNone());
    }

    private void OnDevilsChanged(string? playerID)
    {
        // Text that yields no ID leaves the previous hunted player in place.
        if (BattleUI.ParseID(playerID, MessengerEvents.ON_DEVILS_CHANGED) is not { } id)
            return;
        // The ID is kept beside the reference, so that OnPlayerInitialize can bind the player even
        // if no object exists for it yet.
        devilsID = id;
        devilsPlayer = RoomStatic.GetPlayer(id);
    }

    /// <summary>Updates the references to a player that returns as a new object.</summary>
    private void OnPlayerInitialize(Player? player)
    {
        if (!player.IsAlive() || !player.IsValidPlayer())
            return;
        if (player.playerID == devilsID)
            devilsPlayer = player;
        // Keeps the arrow and replaces only the player. The entry is a value, so it has to be
        // written back as a whole.
        if (friendArrows.TryGetValue(player.playerID, out var known))
            friendArrows[player.playerID] = (known.Arrow, player);
    }

    private void OnBattleStart()
    {
        if (!friendArrow.IsAlive())
            return;
        // The clones must be destroyed before the dictionary forgets them, or they would stay in
        // the panel with nothing to move or hide them.
        foreach ((EdgeArrow arrow, _) in friendArrows.Values)
            arrow.Destroy();
        friendArrows.Clear();
        friends.Clear();
        FactionManager.Instance.GetFriends(selfPlayer, friends);
        foreach (FightableCharacter friend in friends)
        {
            // Friends that aren't players get no arrow. The key check matters because Add throws
            // on a duplicate ID.
            if (friend is Player player && !friendArrows.ContainsKey(player.playerID))
                friendArrows.Add(player.playerID, (new(UIHelper.Clone(friendArrow.Transform).SceneObject), player));
        }
    }

    /// <summary>
    /// An arrow whose target is the own player is hidden, for example while the own player is the
    /// hunted one.
    /// </summary>
    private void Update(EdgeArrow arrow, Player? target)
    {
        if (updateCrown && !target.IsAlive())
        {
            if (RoomStatic.GetFoods(EFoodType.Crown) is [var crown, ..])
                arrow.PointTo(selfPlayer, crown.Transform.Position);
        }
        else if (target.IsAlive() && selfPlayer.IsAlive() && target.networkID != selfPlayer.networkID)
            arrow.PointTo(selfPlayer, target.Transform.Position);
        else
            arrow.Show(false);
    }
}
