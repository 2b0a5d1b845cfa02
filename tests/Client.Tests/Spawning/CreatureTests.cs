/*
 * Checks where and when creatures and followers appear, and when they go. Creatures come from a
 * Lua list through RoomStatic.LoadCreatureCards and are placed at the children of the tree.
 * Followers are brought by the SubordinateLoader of their leader as the simulation steps, and
 * disappear when the leader goes back to its pool.
 */
using Engine;
using Lockstep.Math;

/// <summary>Creatures and followers, which spawn without a room command.</summary>
public class CreatureTests : RoomTest
{
    public CreatureTests()
        : base(
            """
            { "name": "Tree", "components": { "CreatureCardSpawner": {} }, "children": [{ "name": "Left", "position": [-5, 0, 0] }, { "name": "Right", "position": [5, 0, 0] }] }
            """
        ) => AddTemplate("Deer", "\"Character\": {}");

    private static float[] Places(string name) =>
        [
            .. World
                .Current.FindAll<Character>()
                .Where(item => item.SceneObject.Name == name)
                .Select(item => item.transform3D.position.x.ToFloat()),
        ];

    /// <summary>
    /// The places of the tree are taken in turn: creature 1 stands at -5, 3 at 5 and 4 at -5, while
    /// the entry with creatureID 0 gives none. Loading creature 3 again replaces just that one, so
    /// it moves to the end of the list, again at 5. The callback runs once per load, not once per
    /// creature.
    /// </summary>
    [Fact]
    public void Each_tree_places_its_own_creatures_and_replaces_them()
    {
        Run(
            """
            done = 0
            RoomStatic.LoadCreatureCards({
                { treeID = 1, creatureID = 1, prefabName = 'Deer' }, { treeID = 2, creatureID = 2, prefabName = 'Deer' },
                { treeID = 1, creatureID = 3, prefabName = 'Deer' }, { treeID = 1, creatureID = 0, prefabName = 'Deer' }, { treeID = 1, creatureID = 4, prefabName = 'Deer' },
            }, function() done = done + 1 end)
            """
        );
        Assert.Equal(1, Get<double>("done"));
        Assert.Equal([-5f, 5f, -5f], Places("Deer(treeID:1)"));

        Run(
            "RoomStatic.LoadCreatureCards({ { treeID = 1, creatureID = 3, prefabName = 'Deer' } }, function() done = done + 1 end)"
        );
        Assert.Equal(2, Get<double>("done"));
        Assert.Equal([-5f, -5f, 5f], Places("Deer(treeID:1)"));
    }

    [Fact]
    public void Followers_come_one_by_one_in_the_same_step_everywhere_and_leave_with_their_leader()
    {
        AddTemplate(
            "Leader",
            "\"Monster\": {}, \"SubordinateLoader\": { \"subordiantes\": [{ \"prefab\": \"Wolf\", \"bornOffset\": [0, 0, 2] }, { \"prefab\": \"Wolf\" }] }"
        );
        // The leader has to come from this pool, since it is given back to the same one below.
        SpawnPool pool = World.Pools.Find(PoolKey.MONSTER)!;
        SceneObject leader = pool.Spawn(
            World.Assets.Find<SceneObject>("Leader"),
            new(3f, 0f, 0f),
            Quaternion.Identity
        )!;
        Character superior = leader.GetComponent<Character>()!;
        for (int step = 1; step <= 40; step++)
        {
            Loop.ExecuteOneDefaultFrame();
            // Integer division: no follower up to step 19, one from step 20 and two at step 40.
            Assert.Equal(step / 20, superior.GetSubordinateCount());
        }
        // The first wolf's offset of 2 in z is added to the leader's place at x = 3.
        Assert.Contains(
            RoomStatic.GetFightableCharacters(),
            wolf => wolf.transform3D.position == new LVector3(3, 0, 2)
        );
        pool.Despawn(leader);
        Assert.Empty(World.FindAll<Monster>());
    }
}
