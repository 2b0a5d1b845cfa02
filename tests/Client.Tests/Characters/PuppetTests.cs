/*
 * Checks what a puppet derives from its owner and how its requests are written and read. The
 * constructor makes an owner with known stats and loads the shares of puppet 5 from a table;
 * Summon then sets up puppets from that data. The table must therefore be loaded before the first
 * Summon, and the expected health and attack follow from the owner's 1001 HP and 15 attack.
 */
using Engine;

/// <summary>What puppets take over from their owner: stats, faction and, if bound to it, death.</summary>
public class PuppetTests : RoomTest
{
    private readonly Player owner;

    public PuppetTests()
        : base(""" { "name": "Rock" } """)
    {
        RoomStatic.SetSelfPlayerID(1);
        owner = Join(1);
        owner.playerData.maxHP = 1001;
        owner.playerData.attack = 15;
        owner.curHP = 1001;
        Run("PuppetDataManager.Init { { puppetID = 5, hpOfOwner = 0.3, attackOfOwner = 0.5 } }");
    }

    private static Puppet Summon(string name, FightableCharacter? owner, bool dieWithOwner = false, string state = "")
    {
        Puppet puppet = new SceneObject(name).AddComponent<Puppet>();
        puppet.Setup(PuppetDataManager.GetPuppetData(5), owner, dieWithOwner, state, 1);
        return puppet;
    }

    [Fact]
    public void It_has_a_share_of_its_owners_strength_and_is_on_its_side()
    {
        Puppet puppet = Summon("Imp", owner);
        Puppet second = Summon("Imp of the imp", puppet);
        // The shares are cut to whole numbers: 1001 * 0.3 = 300.3 gives 300, and 15 * 0.5 = 7.5
        // gives 7.
        Assert.Equal((300, 300, 7), (puppet.maxHP, puppet.curHP, puppet.attack));
        // The faction changes after the setup, so a puppet that had merely copied the old one
        // would fail here, and so would the puppet of a puppet.
        owner.faction = 12;
        Assert.Equal((12, 12), (puppet.faction, second.faction));
        Assert.Equal((owner, owner), (second.GetOwner(), second.superior));
        // The second puppet was summoned by the first, yet it counts for the owner at the top of
        // the chain.
        Assert.Equal(2, owner.GetSubordinateCount());
        // Without an owner there is nothing to take a share of, and the puppet starts with 100 HP.
        Assert.Equal(100, Summon("Stray", null).curHP);
    }

    [Fact]
    public void Its_hits_count_for_its_owner()
    {
        Player? striker = null;
        Messenger.AddListener<Player, int>(MessengerEvents.ON_ATTACK_MONSTER, Hear);
        Monster wolf = new SceneObject("Wolf").AddComponent<Monster>();
        Puppet puppet = Summon("Imp", owner, state: "Skill01");
        wolf.OnAttacked(puppet, "Bite", default, default, 5, 5, ChangeStatus.None);
        puppet.OnAttacking(wolf, "Bite", default, default, 5, 5, ChangeStatus.None);
        // Removed before the checks, so that a failing check can't leave the listener registered
        // for later tests.
        Messenger.RemoveListener<Player, int>(MessengerEvents.ON_ATTACK_MONSTER, Hear);
        Assert.Same(owner, striker);
        Assert.Equal(
            ("Skill01", 7),
            (puppet.lastAttackingContext.selfState, puppet.lastAttackingContext.attackerAttack)
        );

        void Hear(Player player, int damage) => striker = player;
    }

    [Fact]
    public void Only_who_is_bound_to_it_dies_with_its_owner()
    {
        Puppet bound = Summon("Bound", owner, dieWithOwner: true);
        Puppet free = Summon("Free", owner);
        Puppet gone = Summon("Gone", owner, dieWithOwner: true);
        // This puppet leaves the room and its owner's count before the owner dies, so the kill
        // doesn't reach it.
        gone.OnDeadStateEnd();
        owner.Kill(ignoreDeadState: false);
        Assert.Equal((true, false, false), (bound.isDead, free.isDead, gone.isDead));
        // Three were summoned and one has left. The bound one is dead but still counts, as
        // OnDeadStateEnd was not called on it.
        Assert.Equal(2, owner.GetSubordinateCount());
        Assert.Null(RoomStatic.GetCharacter("Gone"));
    }

    [Fact]
    public void A_request_goes_to_the_server_and_comes_back_as_it_was()
    {
        var request = new PuppetRequestData
        {
            puppetRequestID = 1,
            ownerNetworkID = 2,
            puppetID = 3,
            targetNetworkID = 4,
            ownerBuffLevel = 5,
            dieWithOwner = true,
            attackDetailState = "Skill01",
            pos = new(1f, 2.5f, 3f),
            dir = new(0f, 0f, -1f),
        };
        string json = request.ToJson().ToString();
        // Flags travel as 0 or 1 and the two vectors as six separate fields.
        Assert.Equal(
            """{"puppetRequestID":1,"ownerNetworkID":2,"puppetID":3,"targetNetworkID":4,"ownerBuffLevel":5,"dieWithOwner":1,"isGhost":0,"attackDetailState":"Skill01","posX":1,"posY":2.5,"posZ":3,"dirX":0,"dirY":0,"dirZ":-1}""",
            json.Replace(".0", "")
        );
        var answer = new PuppetRequestData();
        // A flag of 2 reads as true, and an attackDetailState that the answer lacks ends up as an
        // empty string.
        answer.From(Table("{ dieWithOwner = 2, isGhost = 0, posY = 2.5, puppetNetworkID = 6 }"));
        Assert.Equal(
            (true, false, 2.5f, 6, ""),
            (answer.dieWithOwner, answer.isGhost, answer.pos.y, answer.puppetNetworkID, answer.attackDetailState)
        );
    }
}
