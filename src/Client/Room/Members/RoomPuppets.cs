/*
 * Turns a server message into a puppet, and answers which puppets around a character meet a
 * condition. OnReceivePuppetRequest resolves the owner, data and template, then Summon takes an
 * instance from the pool, places it, sets it up and registers its collider. The searches spawn
 * nothing: FindPuppets filters the room's fighters, and CheckPuppets counts its matches in a
 * shared static list.
 */
using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

/// <summary>Spawns puppets when the server allows it, and searches for them.</summary>
public sealed class RoomPuppets
{
    /// <summary>
    /// Scratch list of CheckPuppets. It has to be empty between calls, because FindPuppets only
    /// appends.
    /// </summary>
    private static readonly List<FightableCharacter> puppetsToCheck = World.ListUntilChange<FightableCharacter>();

    public void OnReceivePuppetRequest(TableHandle lt)
    {
        var request = new PuppetRequestData();
        request.From(lt);
        // An unknown owner ends the request silently, whereas an unknown puppet id is logged.
        if (RoomStatic.GetFightableCharacterByNetworkID(request.ownerNetworkID) is not { } owner)
            return;
        if (PuppetDataManager.GetPuppetData(request.puppetID) is not { } data)
            Log.Warning($"{owner}: there is no puppet [{request.puppetID}]");
        else if (
            SimulationLoading.Load(data.prefab, ResourceType.Character) is { } template
            && Summon(template, request, data, owner)
        )
            Guard.Tell(owner.onReceivePuppetGenerated);
    }

    /// <summary>Adds all puppets around the character that match the condition, in the room's order.</summary>
    public void FindPuppets(
        PuppetCheckCondition? condition,
        FightableCharacter? character,
        List<FightableCharacter> list
    )
    {
        if (condition == null || !character.IsAlive())
            return;
        foreach (FightableCharacter other in RoomStatic.GetFightableCharacters())
        {
            // An empty puppetIDs accepts every id; otherwise the puppet's id must be among them.
            if (
                other is Puppet puppet
                && IsPuppetValid(puppet)
                && (condition.puppetIDs.Length == 0 || Array.IndexOf(condition.puppetIDs, puppet.puppetID) >= 0)
                && IsPuppetFactionValid(character, puppet, condition.faction)
                && IsInReach(character, puppet, condition.checkRadius)
            )
                list.Add(puppet);
        }
    }

    /// <summary>Whether matching puppets are near. "All" compares only their number, not their ids.</summary>
    public bool CheckPuppets(PuppetCheckCondition? condition, FightableCharacter? character)
    {
        FindPuppets(condition, character, puppetsToCheck);
        int count = puppetsToCheck.Count;
        puppetsToCheck.Clear();
        // With ids [7, 8] and an option other than Any, two puppets of id 7 pass, but three don't.
        // A null condition found nothing, so the count of 0 stops the expression before it is
        // read.
        return count > 0 && (condition!.checkType == CheckOption.Any || count == condition.puppetIDs.Length);
    }

    private static bool Summon(
        SceneObject template,
        PuppetRequestData request,
        PuppetData data,
        FightableCharacter owner
    )
    {
        SpawnPool? pool = template.World.Pools.Find(PoolKey.PUPPET);
        if (pool?.Spawn(template, request.pos, Quaternion.Identity) is not { } item)
            return false;
        if (item.GetComponent<Puppet>() is not { } puppet)
        {
            // The instance has already left the pool, so it goes back before the request is given
            // up.
            pool.Despawn(item);
            Log.Warning($"Component [{nameof(Puppet)}] is required for [{item.Name}]");
            return false;
        }
        Place(puppet, request);
        puppet.networkID = request.puppetNetworkID;
        // If the requesting owner has a fightable superior, the puppet is set up with that one,
        // while onReceivePuppetGenerated is still taken from the requester.
        puppet.Setup(
            data,
            owner.superior as FightableCharacter ?? owner,
            request.dieWithOwner,
            request.attackDetailState,
            request.ownerBuffLevel
        );
        puppet.InitController();
        if (item.GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.AddCollider(body);
        // The target is optional: if its id finds nobody, the puppet is still summoned, just
        // without a locked opponent from here.
        if (RoomStatic.GetFightableCharacterByNetworkID(request.targetNetworkID) is { } target)
            puppet.SetLockedOppponent(target);
        return true;
    }

    private static void Place(Puppet puppet, PuppetRequestData request)
    {
        // A zero vector gives no direction to look in, so the puppet then keeps the identity
        // rotation it was spawned with.
        if (request.dir != Vector3.Zero)
        {
            puppet.Transform.Rotation = Quaternion.LookRotation(request.dir);
            puppet.moveAgent?.LookTo(request.dir.ToLVector3());
        }
        puppet.moveAgent?.EnableGravity(!request.isGhost);
        puppet.moveAgent?.TeleportSimple(request.pos.ToLVector3());
    }

    private static bool IsPuppetValid(Puppet puppet) =>
        puppet.IsAlive()
        && puppet.SceneObject.ActiveInHierarchy
        && puppet is { isDead: false, visible: true, interactive: true };

    /// <summary>
    /// Friend and Opponent are judged from the character's side. A value not listed matches no
    /// puppet.
    /// </summary>
    private static bool IsPuppetFactionValid(FightableCharacter character, Puppet puppet, PuppetFactionType faction) =>
        faction switch
        {
            PuppetFactionType.Any => true,
            PuppetFactionType.Friend => FactionManager.Instance.IsFriendlyFaction(character, puppet),
            PuppetFactionType.Opponent => FactionManager.Instance.IsAgainstFaction(character, puppet),
            PuppetFactionType.Myself => puppet.owner == character,
            _ => false,
        };

    /// <summary>
    /// Compares squares, which spares a root, and includes the edge: for a radius of 5, an offset
    /// of (3, 0, 4) gives 25 &lt;= 25. Height counts as well.
    /// </summary>
    private static bool IsInReach(FightableCharacter character, Puppet puppet, float radius) =>
        (character.transform3D.position.ToVector3() - puppet.transform3D.position.ToVector3()).SqrMagnitude
        <= radius * radius;
}
