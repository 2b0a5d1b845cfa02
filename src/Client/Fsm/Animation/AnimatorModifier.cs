using Engine;

/// <summary>Sets the playback speed of the object's animator when it is created.</summary>
public class AnimatorModifier : Component
{
    public float speed = 1f;

    protected override void OnCreated()
    {
        if (GetComponent<Animator>() is { } animator)
            animator.Speed = speed;
    }
}
