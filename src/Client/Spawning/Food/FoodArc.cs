using Lockstep;
using Lockstep.Math;

/// <summary>How food jumps aside when it is dropped, down to the ground at height 0. It doesn't bounce.</summary>
internal sealed class FoodArc(Food food)
{
    private LFloat moveTime;
    private LFloat hSpeed;
    private LFloat vSpeed;
    private LFloat y;

    public bool IsOver { get; private set; }

    /// <summary>Food that nobody drops, but which jumps all the same, falls down where it is.</summary>
    public void Reset()
    {
        moveTime = hSpeed = vSpeed = y = LFloat.zero;
        IsOver = false;
    }

    /// <summary>Sends it off in any direction.</summary>
    public void Start()
    {
        GameGlobalSettings.DropArgs drop = GameGlobalSettings.RewardOptions.Current.dropArgs;
        var place = food.transform3D;
        place.LookRotation(MathHelper.LRandomForward());
        place.position += place.rotation * new LVector3(LFloat.zero, drop.bornHeight, LFloat.zero);
        y = place.position.y;
        food.Transform.SetPose(place.position.ToVector3(), place.rotation.ToQuaternion());
        hSpeed = UtilEx.RandomRange(drop.hSpeedMin, drop.hSpeedMax);
        vSpeed = UtilEx.RandomRange(drop.vSpeedMin, drop.vSpeedMax);
    }

    public void OnFixedUpdate()
    {
        LFloat time = LockstepManager.DeltaTime;
        moveTime += time;
        LFloat rise = vSpeed + moveTime * GameGlobalSettings.RewardOptions.Current.dropArgs.gravity;
        food.transform3D.position += food.transform3D.TransformDirection(new(hSpeed * time, rise * time, LFloat.zero));
        y += rise * time;
        IsOver = y <= 0;
    }
}
