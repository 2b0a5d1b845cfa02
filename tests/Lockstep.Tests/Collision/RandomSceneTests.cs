/*
 * Plays the same random scene through KvCollisionSystem and through PlainCollisions and demands
 * identical event logs. Each Arena owns a generator with the same seed and draws from it to build
 * bodies, move them and meddle with them inside event handlers. The two therefore stay equal only
 * while their events arrive in the same order: one difference shifts the later draws, and the logs
 * drift apart. Adding and removing goes through delegates, so an Arena does not know which
 * implementation it drives.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class RandomSceneTests : WorldTest
{
    private const int Bodies = 40;

    /// <summary>One of two equal scenes, whose bodies change the scene inside their collision events.</summary>
    private class Arena
    {
        private readonly System.Random chance;
        private readonly List<KvColliderProxy> bodies = [];
        private readonly Action<KvColliderProxy> add;
        private readonly Action<KvColliderProxy> remove;

        public Arena(int seed, Action<KvColliderProxy> add, Action<KvColliderProxy> remove)
        {
            chance = new(seed);
            (this.add, this.remove) = (add, remove);
            for (int i = 0; i < Bodies; i++)
                bodies.Add(Make(i));
            // All bodies are made before the first is added, and both happen in list order, so ids
            // and draws match between the scenes.
            bodies.ForEach(add);
        }

        public List<string> Heard { get; } = [];

        public IEnumerable<KvColliderProxy> All => bodies;

        public void Hear(KvColliderProxy body, KvColliderProxy other, ECollisionEvent type)
        {
            // The event is logged before any meddling, which could destroy one of the two bodies.
            Heard.Add($"{body.SceneObject.Name} < {other.SceneObject.Name} {type}");
            // About one event in eight changes a random body, which need not be part of the
            // contact.
            if (chance.Next(8) == 0)
                Meddle(bodies[chance.Next(Bodies)]);
        }

        public void Move()
        {
            foreach (KvColliderProxy body in bodies)
            {
                if (chance.Next(3) == 0)
                    body.KvTransform.position += Anywhere(1);
            }
        }

        private void Meddle(KvColliderProxy body)
        {
            if (body.IsDestroyed)
                return;
            // Removing and adding have two chances in eight each; toggling, deactivating and
            // resizing have one. Destroying needs a second draw and comes up once in 64, so the
            // scene doesn't run empty.
            switch (chance.Next(8))
            {
                case 0 or 1:
                    remove(body);
                    break;
                case 2 or 3:
                    add(body);
                    break;
                case 4:
                    body.Enabled = !body.Enabled;
                    break;
                case 5:
                    body.SceneObject.SetActive(!body.SceneObject.ActiveSelf);
                    break;
                case 6:
                    body.radius = LFloat.FromRaw(chance.Next(20000));
                    break;
                case 7 when chance.Next(8) == 0:
                    body.SceneObject.Destroy();
                    break;
            }
        }

        private KvColliderProxy Make(int number)
        {
            var item = new SceneObject($"{number}");
            var place = item.AddComponent<KvTransform>();
            place.position = Anywhere(5);
            place.rotation = LQuaternion.Euler(0, chance.Next(360), 0);
            var body = item.AddComponent<KvColliderProxy>();
            body.IsStatic = number % 4 == 0;
            // Starts at 0 or 1, which gives the body two colliders or one.
            for (int i = chance.Next(2); i < 2; i++)
            {
                // Sizes for all of the shapes are filled in whatever the type. The initialisers
                // run in written order, so reordering those that draw numbers changes the scene.
                body.allColliderInfos.Add(
                    new()
                    {
                        colType = new[] { EColType.Sphere, EColType.AABB, EColType.Capsule, EColType.OBB }[
                            chance.Next(4)
                        ],
                        center = Anywhere(1),
                        size = new(1, 2, LFloat.FromRaw(chance.Next(20000))),
                        radius = LFloat.half,
                        height = 2,
                    }
                );
            }
            return body;
        }

        private LVector3 Anywhere(int reach)
        {
            LFloat Next() => LFloat.FromRaw(chance.Next(-reach * 10000, reach * 10000));
            // Height is halved, which keeps the bodies close enough together to meet often.
            return new(Next(), Next() * LFloat.half, Next());
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Contacts_come_as_by_the_plain_rule(int seed)
    {
        var system = new KvCollisionSystem();
        var arena = new Arena(
            seed,
            body =>
            {
                // PlainCollisions.Add calls DoInit itself, so it is called here to give both
                // scenes the same treatment.
                body.DoInit();
                system.AddCollider(body);
            },
            system.RemoveCollider
        );
        foreach (KvColliderProxy body in arena.All)
            body.OnTriggerEvent += (other, type) => arena.Hear(body, other, type);

        // The handler needs the arena and the arena needs plain's methods. Assigning it afterwards
        // works because events are raised only by Step, not by Add.
        Arena plainArena = null!;
        var plain = new PlainCollisions { Told = (body, other, type) => plainArena.Hear(body, other, type) };
        plainArena = new(seed, plain.Add, plain.Remove);

        for (int step = 0; step < 150; step++)
        {
            arena.Move();
            plainArena.Move();
            system.DoUpdate(LFloat.zero);
            plain.Step();
            World.FinishSimulatedStep();
            // Comparing the whole log after each step makes a failure show up in the step where it
            // arises, and covers the order of events as well as their content.
            Assert.Equal(plainArena.Heard, arena.Heard);
        }
        // Makes sure the scene was lively enough: equal but nearly empty logs would prove nothing.
        foreach (ECollisionEvent type in Enum.GetValues<ECollisionEvent>())
            Assert.True(arena.Heard.Count(line => line.EndsWith($"{type}")) > 100);
        Assert.Empty(Logged);
    }
}
