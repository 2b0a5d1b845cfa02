using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>How loot jumps aside and falls. Where it bounces, each bounce is lower than the last.</summary>
internal struct LootJump(LFloat hSpeed, LFloat vSpeed, LFloat height = default)
{
    private LFloat moveTime;
    private LFloat rise;

    public LFloat Height { get; private set; } = height;

    public bool IsOver { get; private set; }

    private static GameGlobalSettings.DropArgs Drop => GameGlobalSettings.RewardOptions.Current.dropArgs;

    /// <summary>Lifts a simulated item a little, and turns it to a random direction for the jump.</summary>
    public static LootJump Begin(GameplayObject item)
    {
        KvTransform place = item.transform3D;
        place.LookRotation(MathHelper.LRandomForward());
        place.position += place.rotation * new LVector3(LFloat.zero, Drop.bornHeight, LFloat.zero);
        item.Transform.SetPose(place.position.ToVector3(), place.rotation.ToQuaternion());
        return new(
            SimulationRandom.Range(Drop.hSpeedMin, Drop.hSpeedMax),
            SimulationRandom.Range(Drop.vSpeedMin, Drop.vSpeedMax),
            place.position.y
        );
    }

    /// <summary>The movement in one step, in the item's local space.</summary>
    public LVector3 Step()
    {
        LFloat time = LockstepManager.DeltaTime;
        moveTime += time;
        rise = vSpeed + moveTime * Drop.gravity;
        Height += time * rise;
        return new(time * hSpeed, time * rise, LFloat.zero);
    }

    public void Bounce()
    {
        hSpeed *= Drop.hAttenuation;
        vSpeed = -rise * Drop.vAttenuation;
        // Without this, an item that can't leave the ground any more would go on bouncing for ever.
        IsOver = vSpeed <= Drop.stopSpeedV || moveTime == LockstepManager.DeltaTime;
        moveTime = LFloat.zero;
    }
}
