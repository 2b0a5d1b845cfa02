/*
 * Samples a motion into key arrays for each joint of a rig, solving the legs so that the feet land
 * on their steps and simulating the dangling joints as damped springs. Of is the entry: it settles
 * the springs, then advances frame by frame and copies the pose. Each advance runs several
 * substeps, in which Pose rebuilds the joints from the motion and Swing bends the dangling ones on
 * top. The pose arrays are overwritten in each substep; only the swing state carries over, so
 * frames must be played in order.
 */
using Engine;

namespace Art;

/// <summary>A bone's keys over a clip, in its parent's space.</summary>
public sealed record JointKeys(Vector3[] Places, Quaternion[] Turns, Vector3[] Scales);

/// <summary>A motion acted out by a rig, frame by frame: limbs, feet on the ground, and what dangles.</summary>
public sealed class Take
{
    public const float FrameRate = 30f;
    private const int SwingSteps = 8;

    private readonly Rig rig;
    private readonly Motion motion;
    private readonly Vector3[] places;
    private readonly Quaternion[] turns;
    private readonly Vector3[] scales;
    private readonly Matrix4x4[] world;
    /// <summary>
    /// Each joint's rotation in the rig's space, kept beside the matrices because those also
    /// contain scale.
    /// </summary>
    private readonly Quaternion[] facing;
    /// <summary>
    /// The tip of each dangling part in the rig's space and its speed per second. As the tip isn't
    /// stored relative to its joint, it lags when the joint moves.
    /// </summary>
    private readonly (Vector3 End, Vector3 Speed)[] swings;

    private Take(Rig rig, Motion motion)
    {
        this.rig = rig;
        this.motion = motion;
        int count = rig.Joints.Count;
        places = new Vector3[count];
        turns = new Quaternion[count];
        scales = new Vector3[count];
        world = new Matrix4x4[count];
        facing = new Quaternion[count];
        swings = new (Vector3, Vector3)[rig.DanglingJoints.Count];
    }

    public static (float[] Times, JointKeys[] Joints) Of(Rig rig, Motion motion)
    {
        var take = new Take(rig, motion);
        // The duration must be above 0, since later steps divide by it. Frames stretch to fit:
        // 1.02 seconds gives 31 frames of about 0.0329 seconds, so the last key falls on the
        // clip's end.
        int frames = Math.Max(1, (int)MathF.Round(motion.Seconds * FrameRate));
        take.Settle(frames);
        var times = new float[frames + 1];
        JointKeys[] keys =
        [
            .. rig.Joints.Select(_ => new JointKeys(
                new Vector3[frames + 1],
                new Quaternion[frames + 1],
                new Vector3[frames + 1]
            )),
        ];
        for (int frame = 0; frame <= frames; frame++)
        {
            times[frame] = motion.Seconds * frame / frames;
            // Frame 0 is the pose that Settle left behind.
            if (frame > 0)
                take.Advance((frame - 1f) / frames, (float)frame / frames, frames);
            for (int i = 0; i < keys.Length; i++)
            {
                keys[i].Places[frame] = take.places[i];
                keys[i].Turns[frame] = take.turns[i];
                keys[i].Scales[frame] = take.scales[i];
            }
        }
        if (motion.Loops)
            Close(keys, frames);
        return (times, keys);
    }

    /// <summary>Makes a loop's last frame equal to its first, by adjusting the last few.</summary>
    private static void Close(JointKeys[] keys, int frames)
    {
        int blend = Math.Min(frames, 5);
        foreach (JointKeys joint in keys)
        {
            // Only turns are blended, as they hold the swing, which depends on earlier steps. The
            // gap is applied in shares of 0, 0.2 and so on up to 1, so the last turn becomes the
            // first one.
            Quaternion gap = joint.Turns[0] * joint.Turns[frames].Inverse;
            for (int i = 0; i <= blend; i++)
            {
                int frame = frames - blend + i;
                joint.Turns[frame] = Quaternion.Slerp(Quaternion.Identity, gap, (float)i / blend) * joint.Turns[frame];
            }
        }
    }

    /// <summary>Simulates the swinging parts in advance until they are at rest or, in a loop, repeat with it.</summary>
    private void Settle(int frames)
    {
        Pose(0f);
        for (int i = 0; i < swings.Length; i++)
        {
            Dangling part = rig.DanglingJoints[i];
            swings[i] = (Position(part.Joint) + facing[part.Joint] * part.Reach, default);
        }
        // Loops warm up in whole cycles, so that they end where the clip starts: 0.8 seconds gives
        // 24 frames times 4 cycles. Other clips hold their first pose for 40 frames.
        int warmUp = motion.Loops ? frames * (int)MathF.Ceiling(3f / motion.Seconds) : 40;
        for (int i = 0; i < warmUp; i++)
        {
            float course = motion.Loops ? i % frames / (float)frames : 0f;
            Advance(course, motion.Loops ? course + 1f / frames : 0f, frames);
        }
    }

    private void Advance(float from, float to, int frames)
    {
        float delta = motion.Seconds / frames / SwingSteps;
        for (int i = 1; i <= SwingSteps; i++)
        {
            Pose(from + (to - from) * i / SwingSteps);
            Swing(delta);
        }
    }

    private void Pose(float course)
    {
        // A joint must come after its parent in the rig, because Carry reads the parent's finished
        // matrix.
        for (int i = 0; i < rig.Joints.Count; i++)
        {
            Joint joint = rig.Joints[i];
            Vector3 fromParent = joint.Parent < 0 ? joint.Rest : joint.Rest - rig.Joints[joint.Parent].Rest;
            places[i] = fromParent + motion.ShiftAt(joint.Name, course);
            turns[i] = joint.Turn * Quaternion.Euler(motion.TurnAt(joint.Name, course));
            scales[i] = motion.ScaleAt(joint.Name, course);
            Carry(i);
        }
        foreach (char side in "RL")
        {
            // Replaces the turns just set for the leg, shin and foot. A rig with a shin must also
            // have the other two on that side.
            if (rig.Has("Shin" + side))
                Stand(side, motion.StepAt("Foot" + side, course));
        }
    }

    /// <summary>Calculates a joint's position from its parent's and its own pose.</summary>
    private void Carry(int i)
    {
        int parent = rig.Joints[i].Parent;
        var pose = Matrix4x4.Pose(places[i], turns[i], scales[i]);
        world[i] = parent < 0 ? pose : world[parent] * pose;
        facing[i] = parent < 0 ? turns[i] : facing[parent] * turns[i];
    }

    private Vector3 Position(int i) => new(world[i].m03, world[i].m13, world[i].m23);

    private void Stand(char side, Step step)
    {
        int leg = rig["Leg" + side];
        int shin = rig["Shin" + side];
        int foot = rig["Foot" + side];
        Vector3 ankle = rig.Joints[foot].Rest;
        // The foot rolls over its ball, which is in front of the ankle at ground level.
        var ball = new Vector3(0f, -ankle.y, ankle.y * 1.1f);
        Quaternion roll = Quaternion.Euler(step.Pitch, step.Heading, 0f);
        // Whatever the roll, the ball ends up at its resting place plus the step; without roll,
        // the target is simply the ankle plus the step.
        Vector3 target = ankle + ball + step.Way - roll * ball;

        Vector3 hip = Position(leg);
        Vector3 thighRest = rig.Joints[shin].Rest - rig.Joints[leg].Rest;
        Vector3 shinRest = ankle - rig.Joints[shin].Rest;
        float thigh = thighRest.Magnitude;
        float calf = shinRest.Magnitude;
        Vector3 way = target - hip;
        // Keeps hip, knee and ankle a solvable triangle with a slight bend. A target too far away
        // isn't reached.
        float reach = Math.Clamp(way.Magnitude, MathF.Abs(thigh - calf) + 0.01f, (thigh + calf) * 0.998f);
        way = way.Normalized;
        Vector3 front = Quaternion.Euler(0f, step.Heading + (side == 'R' ? 12f : -12f), 0f) * Vector3.Forward;
        Vector3 ahead = (front - way * Vector3.Dot(front, way)).Normalized;
        // The law of cosines gives the knee's distance along the line from hip to ankle. With
        // thigh and calf 0.5 and reach 0.8, it is 0.4, and the knee stands out by 0.3.
        float along = (thigh * thigh + reach * reach - calf * calf) / (2f * reach);
        Vector3 knee = hip + way * along + ahead * MathF.Sqrt(MathF.Max(0f, thigh * thigh - along * along));

        // From the hip down, since each turn is relative to a parent that must already be aimed.
        Aim(leg, thighRest, knee - hip, ahead);
        Aim(shin, shinRest, hip + way * reach - knee, ahead);
        // Cancels the shin's rotation, so that the foot keeps its roll however the leg bends.
        turns[foot] = facing[shin].Inverse * roll;
        Carry(foot);
    }

    /// <summary>Turns a bone so that its resting direction points along a new one, its front kept towards the knee's side.</summary>
    private void Aim(int joint, Vector3 rest, Vector3 way, Vector3 front)
    {
        Quaternion to = Quaternion.LookRotation(way, front);
        Quaternion from = Quaternion.LookRotation(rest, Vector3.Forward);
        // The joint needs a parent, as a root's index of -1 is outside the array.
        turns[joint] = facing[rig.Joints[joint].Parent].Inverse * (to * from.Inverse);
        Carry(joint);
    }

    private void Swing(float delta)
    {
        var wind = new Vector3(0f, 0f, -motion.Speed);
        for (int i = 0; i < swings.Length; i++)
        {
            Dangling part = rig.DanglingJoints[i];
            // The parent may be a dangling joint that has just been bent, so the position is
            // refreshed first.
            Carry(part.Joint);
            Vector3 root = Position(part.Joint);
            Vector3 rest = facing[part.Joint] * part.Reach;
            (Vector3 end, Vector3 speed) = swings[i];
            // Together with the next line, drag on the part's own speed is the full damping at any
            // weight; weight scales only wind and gravity.
            Vector3 force = (root + rest - end) * part.Stiffness + (wind - speed) * part.Damping * part.Weight;
            force += Vector3.Down * (9.8f * part.Weight) - speed * (part.Damping * (1f - part.Weight));
            speed += force * delta;
            Vector3 moved = end + speed * delta;
            Vector3 reach = (moved - root).Normalized * part.Reach.Magnitude;
            Quaternion bend = Quaternion.FromTo(rest, reach);
            // With a limit of 45, a bend of 70 stops at 45, and the tip is then placed again from
            // the limited bend.
            bend = Quaternion.RotateTowards(Quaternion.Identity, bend, part.Limit);
            moved = root + bend * rest;
            // Speed comes from the distance really moved, so what the fixed length and the limit
            // held back doesn't build up.
            swings[i] = (moved, (moved - end) / delta);
            int parent = rig.Joints[part.Joint].Parent;
            Quaternion under = parent < 0 ? Quaternion.Identity : facing[parent];
            turns[part.Joint] = under.Inverse * bend * facing[part.Joint];
            Carry(part.Joint);
        }
    }
}
