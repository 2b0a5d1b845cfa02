/// <summary>What an effect follows: its owner or one of the owner's bones, all the time or only at its start.</summary>
public enum FXBindType
{
    Actor,
    ActorOnce,
    Bone,
    BoneOnce,
    ActorRotateOnce,
    BoneRotateOnce,
}
