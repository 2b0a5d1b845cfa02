/*
 * Tracks which other players stand in a trigger capsule around the owner. OnStart builds the
 * capsule, the trigger callbacks filter colliders through FindOther, and the two OnOtherPlayer
 * methods keep inSight and the owner's record in step. Cloaks change only if the owner is the
 * player on this machine.
 */
using Engine;

/// <summary>The range in which a player sees hidden characters. Only affects the display.</summary>
public class EyeSight : Component, ITriggerListener
{
    private static readonly string[] checkTags = [GameTag.Player, GameTag.Monster];

    private readonly List<Player> inSight = [];

    /// <summary>The player whose sight it is.</summary>
    public Player? owner { get; private set; }

    public bool IsSelfSight() => RoomStatic.IsSelfPlayer(owner);

    public void InitPlayerEyeSight()
    {
        owner = SceneObject.GetComponentInParent<Player>();
        SceneObject.Layer = GameLayer.ID.CloakGrass;
        SceneObject.Tag = GameTag.EyeSight;
        var range = SceneObject.GetOrAddComponent<CapsuleCollider>();
        range.IsTrigger = true;
        range.Center = Vector3.Up;
        // Without an owner, or with a distance of 0, the collider keeps the radius and height it
        // already has.
        if (owner?.playerData.eyeSightDis is { } distance and not 0f)
        {
            range.Radius = distance;
            range.Height = 2f;
        }
        SceneObject.GetOrAddComponent<Body>();
    }

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (FindOther(other) is { } player)
            OnOtherPlayerInSight(player);
    }

    void ITriggerListener.OnTriggerExit(Collider other)
    {
        if (FindOther(other) is { } player)
            OnOtherPlayerOutOfSight(player);
    }

    public void OnOtherPlayerInSight(Player other)
    {
        inSight.Add(other);
        owner?.OtherPlayerInEyeSight(other.networkID);
        if (IsSelfSight())
            other.OnCloakBeFound();
    }

    public void OnOtherPlayerOutOfSight(Player other)
    {
        inSight.Remove(other);
        owner?.OtherPlayerOutOfEyeSight(other.networkID);
        if (IsSelfSight() && other.IsAlive())
            other.OnReCloak();
    }

    protected override void OnStart() => InitPlayerEyeSight();

    /// <summary>Nobody leaves a sight that is switched off, as when its owner falls, so it lets all go.</summary>
    protected override void OnDisabled()
    {
        // Iterates over a copy, since OnOtherPlayerOutOfSight removes from inSight, and changing a
        // list while it is enumerated throws.
        foreach (Player player in inSight.ToArray())
            OnOtherPlayerOutOfSight(player);
    }

    /// <summary>
    /// A monster's tag passes too, but its object counts only with a Player component. The owner
    /// never sees itself.
    /// </summary>
    private Player? FindOther(Collider other) =>
        checkTags.Contains(other.SceneObject.Tag) && other.GetComponent<Player>() is { } player && player != owner
            ? player
            : null;
}
