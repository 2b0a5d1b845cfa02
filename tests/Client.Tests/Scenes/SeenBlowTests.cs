using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Holds what players see of every attack against what it does.</summary>
public sealed class SeenBlowTests : WorldTest
{
    /// <summary>Half a hero's width.</summary>
    private const float Body = 0.45f;

    /// <summary>What nobody notices, in metres and seconds.</summary>
    private const float Trifle = 0.1f;

    private readonly List<string> faults = [];

    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    /// <summary>A ring on the ground, and what has hit while it was there.</summary>
    private sealed class Ring(ParticleSystem look, float begin)
    {
        /// <summary>Where the picture has its line, as a part of half its width.</summary>
        private const float Line = 0.78f;

        private readonly List<Func<Vector3, bool>> hits = [];
        private float lastHit;

        public ParticleSystem Look => look;
        public float Radius { get; } = look.StartSize.High / 2f * Line * look.Transform.LossyScale.x;
        public Vector3 Center { get; private set; }
        public float LastSeen { get; private set; }

        /// <summary>
        /// Rings that keep their size, in warm colours: growing ones show what has happened, blue ones protect.
        /// </summary>
        public static bool IsShownBy(ParticleSystem look) =>
            look is { IsFlat: true, ParticleCount: > 0, SizeOverLifetime: null }
            && look.SharedMaterials[0]?.Name.StartsWith("Ring") == true
            && look.StartColor.From.r > look.StartColor.From.b;

        /// <summary>Seconds until a smaller ring within it has closed. Not all have one.</summary>
        private float Warning =>
            look
                .SceneObject.GetComponentsInChildren<ParticleSystem>()
                .Where(static inner => inner.SizeOverLifetime is { } size && size.Evaluate(1f) < size.Evaluate(0f))
                .Select(static inner => inner.StartLifetime.High)
                .FirstOrDefault();

        public void See(float time) => (Center, LastSeen) = (look.Transform.Position, time);

        public void Add(Func<Vector3, bool> hit, float time)
        {
            hits.Add(hit);
            lastHit = time;
        }

        /// <summary>Whoever stands on the line must be hit, and whoever stands beside it not. Null if it is so.</summary>
        public string? FindFault()
        {
            if (hits.Count == 0)
                return "is gone before anything hits";
            if (lastHit - begin < Warning - Trifle)
                return "hasn't closed when the blow comes";
            for (int angle = 0; angle < 360; angle += 30)
            {
                (float sin, float cos) = MathF.SinCos(angle * Mathf.Deg2Rad);
                var way = new Vector3(sin, 0f, cos);
                if (!hits.Exists(hit => hit(Center + way * (Radius - Trifle))))
                    return $"is too wide at {angle}°";
                if (hits.Exists(hit => hit(Center + way * (Radius + Body + Trifle))))
                    return $"is too narrow at {angle}°";
            }
            return null;
        }
    }

    [Fact]
    public void A_ring_shows_where_and_when_an_attack_hits()
    {
        int count = 0;
        foreach ((FightableCharacter fighter, CharacterBaseState attack) in new EveryAttack(World).Show())
        {
            foreach (Ring ring in Watch(fighter))
            {
                count++;
                if (ring.FindFault() is { } fault)
                    faults.Add($"{EveryFighter.NameOf(fighter)}, {attack.name}: a ring of {ring.Radius:0.00} {fault}");
            }
        }
        Assert.True(count > 9);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The weapon, or whatever else strikes, moves quickly through the area that is hit.</summary>
    [Fact]
    public void A_blow_hurts_when_the_weapon_arrives()
    {
        foreach ((FightableCharacter fighter, CharacterBaseState attack) in new EveryAttack(World).Show())
        {
            // Spells and explosions need no weapon.
            if (
                attack is not AttackStateEx { attackInfos.Length: > 0 } strike
                || strike is DeadAttackState
                || strike.animationStates[0]!.name == "Cast"
            )
                continue;
            float share = MeasureStrike(fighter, strike);
            if (share < 1f / 3f)
                faults.Add($"{EveryFighter.NameOf(fighter)}, {attack.name}: {share:0.00} of its highest speed");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The rings that an attack shows, until all that it began is over.</summary>
    private List<Ring> Watch(FightableCharacter fighter)
    {
        List<Ring> rings = [];
        HashSet<object> known = [];
        // As on a slow machine: a picture for each simulated step.
        float step = LockstepManager.DeltaTime.ToFloat();
        float busy = 0f;
        for (float time = 0f; time - busy < 0.3f && time < 5f; time += step)
        {
            World.Step(step);
            foreach (ParticleSystem look in World.FindAll<ParticleSystem>().Where(Ring.IsShownBy))
            {
                // A pooled one may come back as another ring.
                Ring? ring = rings.Find(ring => ring.Look == look && time - ring.LastSeen < 1.5f * step);
                if (ring == null)
                    rings.Add(ring = new(look, time));
                ring.See(time);
            }
            if (fighter.GetCurrentState() is not (AttackStateEx or StatusEffectState))
                fighter.LockCharacterAI(true); // It would go on with another attack.
            else
                busy = time;
            if (World.FindFirst<Projectile>() != null)
                busy = time;
            foreach (Func<Vector3, bool> hit in FindHits(fighter, known))
            {
                foreach (Ring ring in rings.Where(ring => time - ring.LastSeen < Trifle + step / 2f))
                    ring.Add(hit, time);
            }
        }
        return rings;
    }

    /// <summary>
    /// How fast something moves through the area of an attack's first blow while that begins, as a part of the figure's
    /// highest speed in the whole attack.
    /// </summary>
    private float MeasureStrike(FightableCharacter fighter, AttackStateEx attack)
    {
        const float Frame = 1f / 60f;
        const int FramesBefore = 3;
        const int FramesAfter = 6;
        const int FadingIn = 5; // The figure leaves its former pose.
        List<List<(Vector3 Place, float Speed)>> frames = [];
        List<Vector3> before = [.. Limbs(fighter.SceneObject)];
        Func<Vector3, bool>? hit = null;
        int blow = 0;
        while (fighter.GetCurrentState() == attack)
        {
            Assert.True(frames.Count < 600, $"{EveryFighter.NameOf(fighter)}, {attack.name}: it never ends");
            World.Step(Frame);
            List<Vector3> now = [.. Limbs(fighter.SceneObject)];
            frames.Add([.. now.Zip(before, static (at, from) => (at, (at - from).Magnitude / Frame))]);
            before = now;
            if (hit != null)
                continue;
            blow = frames.Count - 1;
            hit = attack.attackInfos.Where(static info => info.executing).Select(AreaOf).FirstOrDefault();
        }
        Assert.True(hit != null, $"{EveryFighter.NameOf(fighter)}, {attack.name}: there was no blow");
        int first = Math.Max(FadingIn, blow - FramesBefore);
        float atBlow = frames
            .Take(first..(blow + FramesAfter))
            .SelectMany(static frame => frame)
            .Max(limb => hit(limb.Place) ? limb.Speed : 0f);
        return atBlow / frames.Skip(FadingIn).SelectMany(static frame => frame).Max(static limb => limb.Speed);
    }

    /// <summary>The places of all bones, and both ends of what is in the hands.</summary>
    private static IEnumerable<Vector3> Limbs(SceneObject figure)
    {
        foreach (MeshRenderer look in figure.GetComponentsInChildren<MeshRenderer>())
        {
            if (look is SkinnedMeshRenderer skin)
            {
                foreach (Transform? bone in skin.Bones)
                    yield return bone!.Position;
            }
            else if (look.Mesh is { } mesh)
            {
                yield return look.Transform.TransformPoint(mesh.Bounds.center - mesh.Bounds.extents);
                yield return look.Transform.TransformPoint(mesh.Bounds.center + mesh.Bounds.extents);
            }
        }
    }

    /// <summary>What has begun to hit: for each, whether it hits a hero at a place.</summary>
    /// <param name="known">What was found before.</param>
    private IEnumerable<Func<Vector3, bool>> FindHits(FightableCharacter fighter, HashSet<object> known)
    {
        if (
            fighter.GetCurrentState() is StatusEffectState { effectName: not "" } spell
            && spell.curAnimFrame >= spell.startFrame
            && known.Add(spell)
        )
        {
            Vector3 center = fighter.Transform.Position;
            yield return place => (place - center).Magnitude <= spell.detectionRadius.ToFloat();
        }
        foreach (CharacterAttackBox box in World.FindAll<CharacterAttackBox>())
        {
            if (
                box.attackController?.owner == fighter
                && box.attackInfo is { executing: true } blow
                && blow.attackBox == box.SceneObject
                && known.Add(blow)
            )
                yield return AreaOf(blow);
        }
    }

    /// <summary>Whether an open blow hits a hero at a place.</summary>
    private static Func<Vector3, bool> AreaOf(AttackInfo blow)
    {
        KvTransform box = blow.attackBox!.GetComponent<KvTransform>()!;
        Vector3 center = box.position.ToVector3();
        Quaternion turn = Quaternion.LookRotation(box.forward.ToVector3(), Vector3.Up).Inverse;
        Vector3 half = blow.attackBoxType == AttackBoxType.Box ? blow.boxSize.ToVector3() / 2f : default;
        float reach = blow.attackBoxType == AttackBoxType.Box ? Body : Body + blow.sphereRadius.ToFloat();
        return place =>
        {
            Vector3 way = turn * (place - center);
            float aside = MathF.Max(0f, MathF.Abs(way.x) - half.x);
            float beyond = MathF.Max(0f, MathF.Abs(way.z) - half.z);
            return new Vector2(aside, beyond).Magnitude <= reach;
        };
    }
}
