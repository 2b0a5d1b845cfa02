/*
 * Checks how FactionManager tells friends from opponents and picks one of them. The constructor
 * puts five characters on the x axis and into a quiet battle, and the tests vary the radius, the
 * mode, the filter and the lock of "Self". The helper Find asks both search methods, so each
 * search made through it also proves that they agree.
 */
using Engine;
using Lockstep.Math;

public class FactionTests : WorldTest
{
    private readonly FightableCharacter self;
    private readonly FightableCharacter near;
    private readonly FightableCharacter far;

    /// <summary>
    /// Friend and Nobody stand at 1, closer than Near at 2 and Far at 5. A search that took in the
    /// own side or those without one would therefore return one of them instead of Near.
    /// </summary>
    public FactionTests()
    {
        self = Add<Player>("Self", 0f, faction: 1);
        near = Add<Player>("Near", 2f, faction: 2);
        far = Add<Monster>("Far", 5f, faction: 100);
        QuietRoom.Make(self, Add<Player>("Friend", 1f, 1), Add<Player>("Nobody", 1f, 0), near, far);
    }

    private static T Add<T>(string name, float x, int faction)
        where T : FightableCharacter, new()
    {
        var item = new SceneObject(name);
        item.Transform.Position = new(x, 0f, 0f);
        var character = item.AddComponent<T>();
        character.faction = faction;
        return character;
    }

    private FightableCharacter? Find(CharacterFindMode mode, float radius, Predicate<FightableCharacter>? filter = null)
    {
        FightableCharacter? found = FactionManager.Instance.FindLOpponent(self, filter, radius, mode);
        Assert.Same(found, FactionManager.Instance.FindOpponent(self, filter, radius, mode));
        return found;
    }

    [Fact]
    public void An_opponent_is_looked_for_among_the_other_sides()
    {
        Assert.Same(near, Find(CharacterFindMode.Closest, 9f));
        Assert.Same(far, Find(CharacterFindMode.Farthest, 9f));
        // The radius of 3 leaves out Far at 5, so Near is also the farthest.
        Assert.Same(near, Find(CharacterFindMode.Farthest, 3f));
        Assert.Same(far, Find(CharacterFindMode.Closest, 9f, other => other is Monster));
        Assert.Null(Find(CharacterFindMode.Closest, 1f));

        // A locked opponent goes before a closer one, but only while he lives.
        self.SetLockedOppponent(far);
        Assert.Same(far, Find(CharacterFindMode.Closest, 9f));
        far.isDead = true;
        Assert.Same(near, Find(CharacterFindMode.Closest, 9f));
    }

    [Fact]
    public void An_attack_that_reaches_nobody_may_turn_to_whom_the_settings_find()
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.attackLockingOptions.defaultLockInfo = new() { lockInAngle = 30, lockInDistance = 4 };
        // Near, at 2, is beyond this reach of 1 but within the 4 of the settings; Far, at 5, is
        // beyond both. Both stand to the right, in the direction of the attack, so the angle shuts
        // nobody out.
        var reach = new AutoLockInfo { lockInAngle = 30, lockInDistance = 1 };
        Assert.Null(FactionManager.Instance.FindOpponentToLock(self, LVector3.right, reach, enableDefaulLock: false));
        Assert.Same(
            near,
            FactionManager.Instance.FindOpponentToLock(self, LVector3.right, reach, enableDefaulLock: true)
        );
    }

    [Fact]
    public void Friends_share_a_side_and_whoever_has_none_is_alone()
    {
        List<FightableCharacter> friends = [];
        FactionManager.Instance.GetLFriends(self, friends);
        Assert.Equal(["Friend"], friends.Select(friend => friend.SceneObject.Name));
        // Equal numbers make friends except for 0, which means no side.
        Assert.False(FactionManager.Instance.IsFriendlyFaction(0, 0));
        Assert.Equal(2, FactionManager.Instance.GetOpponentCount(self));

        // The count follows the filter but not the radius: Far is counted although he stands at 5
        // and the radius is 1.
        FactionManager.Instance.FindLOpponent(
            self,
            other => other == far,
            out int count,
            radius: 1,
            CharacterFindMode.Closest
        );
        Assert.Equal(1, count);
    }
}
